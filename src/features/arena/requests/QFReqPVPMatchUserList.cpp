#include "features/arena/requests/QFReqPVPMatchUserList.h"

#include "data/GeneralData.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/social/UserDB.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

RankerInfo::ArenaResultState OutcomeOf(int32_t state) {
    constexpr auto kLast = RankerInfo::ArenaResultState::Draw;
    const bool isKnown = state >= 0 && state <= static_cast<int32_t>(kLast);
    return isKnown ? RankerInfo::ArenaResultState{state} : RankerInfo::ArenaResultState::NotPlayed;
}

// The rank and the party of before are forgotten, until the servers have told them anew.
std::shared_ptr<User> ReadOpponent(JSONRef entry) {
    const auto user = UserDB::Instance().Get(entry["server_id"].Int32(), entry["user_id"].Int64(), /*create=*/true);
    user->rankerInfo = {};
    user->rankerInfo.state = OutcomeOf(entry["state"].Int32());
    user->rankerInfo.date_start = entry["date_start"].Str();
    user->AddRequestType(User::UserRequestType::PVP_Match);
    CommonArenaServerManager::AddRequestRankerInfoToCommonServer(*user);
    CommonArenaServerManager::AddRequestPartyInfoToLocalServer(*user);
    return user;
}

}  // namespace

void QFReqPVPMatchUserList::ReceivePacket(JSONRef json, QFNetResult&) {
    RankData& arena = RankData::Instance();
    arena.SetExist(RankData::SubDB::MatchingList);
    GeneralData::GetGeneralData().arenaInfo.arena_refresh_list_expire_time =
        CommonPacket::TimeStamp(json["refresh_time"]);
    CommonPacket::ReadGoodsState(json);
    if (const JSONRef list = json["match_user_list"]; !list.IsNull()) {
        arena.ArenaVersusList.clear();
        for (const JSONRef entry : CommonPacket::Elements(list)) {
            if (entry["server_id"].Int32() != 0) arena.ArenaVersusList.push_back(ReadOpponent(entry));
        }
        UserDB::Instance().RemoveExcludeList(arena.ArenaVersusList, User::UserRequestType::PVP_Match);
    }
    arena.NotifyViewObserver(RankData::SubDB::MatchingList);
}

}  // namespace gh
