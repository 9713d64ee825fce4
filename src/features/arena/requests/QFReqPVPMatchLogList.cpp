#include "features/arena/requests/QFReqPVPMatchLogList.h"

#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/social/User.h"
#include "net/replies/Rankers.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using Defence = RankerInfo::ArenaDefenceResultState;
using Revenge = RankerInfo::ArenaResultState;

Defence DefenceOf(int32_t winner) {
    switch (winner) {
        case 1: return Defence::DefenceSuccess;
        case 3: return Defence::Draw;
        default: return Defence::DefenceFailed;
    }
}

Revenge RevengeOf(int32_t winner) {
    switch (winner) {
        case 0: return Revenge::Revengable;
        case 1: return Revenge::Won;
        case 2: return Revenge::Lost;
        case 3: return Revenge::Draw;
        default: return Revenge::NotPlayed;
    }
}

std::shared_ptr<User> ReadAttack(JSONRef entry) {
    const auto attacker = std::make_shared<User>();
    attacker->server_id = entry["enemy_server_id"].Int32();
    attacker->userid = entry["enemy_user_id"].Int64();
    RankerInfo& attack = attacker->rankerInfo;
    attack.defence_log_index = entry["log_index"].Int32();
    attack.defence_state = DefenceOf(entry["winner_battle"].Int32());
    attack.state = RevengeOf(entry["winner_revenge"].Int32());
    attack.lastPlayTime = CommonPacket::TimeStamp(entry["log_time"]);
    CommonPacket::ParserSub__ranker_party_info(entry["enemy_unit_info"], *attacker);
    CommonPacket::ParserSub_ranker_pet_party_info(entry["enemy_pet_info"], *attacker);
    CommonArenaServerManager::AddRequestUserInfoToLocalServer(*attacker);
    return attacker;
}

bool IsComplete(JSONRef entry) {
    return entry["enemy_server_id"].Int32() != 0 && entry["enemy_user_id"].Int64() != 0 &&
           entry["winner_battle"].Int32() != 0;
}

}  // namespace

void QFReqPVPMatchLogList::ReceivePacket(JSONRef json, QFNetResult&) {
    RankData& arena = RankData::Instance();
    arena.SetExist(RankData::SubDB::MatchingLogList);
    if (const JSONRef list = json["pvp_log_list"]; !list.IsNull()) {
        arena.ArenaDefenceLogList.clear();
        for (const JSONRef entry : CommonPacket::Elements(list)) {
            if (IsComplete(entry)) arena.ArenaDefenceLogList.push_back(ReadAttack(entry));
        }
    }
    arena.NotifyViewObserver(RankData::SubDB::MatchingLogList);
}

}  // namespace gh
