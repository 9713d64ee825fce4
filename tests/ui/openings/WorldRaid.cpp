#include "../SampleOpening.h"
#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "features/parties/SimplePartySlot.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/WorldRaidBonusRewardPopupState.h"
#include "features/worldraid/screens/WorldRaidBossUnitInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidGroupInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidGroupPartyInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidMissionBonusRewardPopupState.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "features/worldraid/screens/WorldRaidRankRewardOpenPopupState.h"
#include "features/worldraid/screens/WorldRaidRewardPopupState.h"
#include "features/worldraid/screens/WorldRaidUIPopupState.h"

namespace gh {
namespace {

// The seasoned player takes the last raid's reward first, which opens the next raid.
void InRaid(const std::function<void()>& open) {
    const auto ask = [=] {
        QFNetwork::RequestPacketByUnLock<QFReqRaidUserState>()->delSuccessCallback = [=](QFNetResult&) {
            QFReqCommonRaidGroupInfo::AskForMineQuietly()->delSuccessCallback = [=](QFNetResult&) { open(); };
        };
    };
    QFNetwork::RequestPacketByUnLock<QFReqRaidUserState>()->delSuccessCallback = [=](QFNetResult&) {
        if (!Game::worldRaidManager().IsRewardable()) return ask();
        QFNetwork::RequestPacketByUnLock<QFReqRaidUserReward>()->delSuccessCallback = [=](QFNetResult&) {
            Game::Popup<WorldRaidRankRewardOpenPopupState>().Close();
            ask();
        };
    };
}

const WorldRaidGroupMembers& Members() {
    return Game::worldRaidManager().worldRaidGroupDB.worldRaidGroupMembers;
}

const SampleOpening raid(WorldRaidUIPopupState::kId, [] { InRaid(WorldRaidUIPopupState::OnOpen); });
const SampleOpening party(WorldRaidPartySelectUIPopupState::kId,
                          [] { InRaid(WorldRaidPartySelectUIPopupState::OnOpen); });
const SampleOpening enemy(WorldRaidBossUnitInfoPopupState::kId, [] {
    WorldRaidBossUnitInfoPopupState::OnOpen(SimplePartySlot::Of({.pos = 5, .rsc_id = 20110, .lv = 25, .size = 2}).unit);
});
const SampleOpening rewards(WorldRaidRewardPopupState::kId, [] { InRaid(Game::Push<WorldRaidRewardPopupState>); });
const SampleOpening boxContent(WorldRaidBonusRewardPopupState::kId, [] {
    Game::Push<WorldRaidBonusRewardPopupState>(&Game::RSC().reward_world_raid->list.front());
});
const SampleOpening otherGroup(WorldRaidGroupInfoPopupState::kId,
                               [] { InRaid([] { Game::Push<WorldRaidGroupInfoPopupState>(Members()); }); });
const SampleOpening battles(WorldRaidGroupPartyInfoPopupState::kId, [] {
    InRaid([] {
        const WorldRaidGroupMember& best = *Members().front();
        WorldRaidGroupPartyInfoPopupState::OnOpen(best.userid, best.server_id);
    });
});
const SampleOpening raidReward(WorldRaidRankRewardOpenPopupState::kId, [] {
    using enum QFGoodsType::Type;
    WorldRaidRankRewardOpenPopupState::OnOpen({.grade = 2,
                                               .groupRank = 3,
                                               .rewardType = WorldRaidUserInfo::kRival,
                                               .myRank = 1,
                                               .rewards = {{CRYSTAL, 1200}, {DIAMOND, 200}},
                                               .bonuses = {{GOLD, 480000}, {UNIT_TICKET, 4, 2}, {DIAMOND, 160}}});
});
const SampleOpening missionPay(WorldRaidMissionBonusRewardPopupState::kId, [] {
    Game::worldRaidManager().worldRaidMissionDB.MissionReward = {{QFGoodsType::Type::CRYSTAL, 50},
                                                                 {QFGoodsType::Type::GOLD, 30000}};
    WorldRaidMissionBonusRewardPopupState::OnOpen();
});

}  // namespace
}  // namespace gh
