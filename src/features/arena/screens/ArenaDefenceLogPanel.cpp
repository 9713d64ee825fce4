#include "features/arena/screens/ArenaDefenceLogPanel.h"

#include <algorithm>
#include <tuple>

#include "features/arena/ArenaFight.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "features/arena/screens/ArenaBattleListItemContainer.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/User.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

constexpr std::string_view kAttacks = "Attacks";

bool IsListed(int64_t attackerId) {
    const RankData::Users& attacks = RankData::Instance().ArenaDefenceLogList;
    return std::ranges::any_of(attacks, [=](const auto& attacker) { return attacker->userid == attackerId; });
}

}  // namespace

void ArenaDefenceLogPanel::open() {
    AbstractTabPanel::open();
    Records<ArenaAttackRow>(kAttacks).OnTap("03Button", [this](const std::shared_ptr<User>& attacker) {
        if (!IsListed(attacker->userid)) return update();  // The league has ended since.
        ArenaFight::Prepare(*attacker, attacker->rankerInfo.defence_log_index);
    });
    Observe(RankData::Instance());
    Observe(AmbrelUserDB::Instance());
    Ask();
    update();
}

void ArenaDefenceLogPanel::Ask() {
    if (RankData::Instance().IsbNeedUpdate(RankData::SubDB::MatchingLogList) &&
        !QFNetwork::IsExistPacketQueue<QFReqPVPMatchLogList>())
        QFNetwork::RequestPacketByUnLock<QFReqPVPMatchLogList>();
}

// The latest first.
void ArenaDefenceLogPanel::update() {
    const RankData& arena = RankData::Instance();
    const bool isKnown = arena.IsbExist(RankData::SubDB::MatchingLogList);
    RankData::Users attacks = arena.ArenaDefenceLogList;
    std::ranges::sort(attacks, {}, [](const auto& attacker) {
        return std::tuple(-attacker->rankerInfo.lastPlayTime, attacker->userid, attacker->server_id);
    });
    SetActive("Loading", !isKnown);
    SetActive(kAttacks, isKnown);
    Records<ArenaAttackRow>(kAttacks).Show(std::move(attacks));
}

void ArenaDefenceLogPanel::UpdateRankDB_UserInfo(int32_t /*serverId*/, const std::vector<int64_t>& /*userIds*/) {
    Records<ArenaAttackRow>(kAttacks).Refresh();
}

void ArenaDefenceLogPanel::UpdateAmbrelUserDB() {
    Records<ArenaAttackRow>(kAttacks).Refresh();
}

}  // namespace gh
