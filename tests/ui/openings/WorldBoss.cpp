#include "../SampleOpening.h"
#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/SimplePartySlot.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldboss/screens/BossRaidInfoUIPopupState.h"
#include "features/worldboss/screens/BossRaidRewardPopupState.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "features/worldboss/screens/BossUnitInfoPopupState.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const SampleOpening worldBossInfo(BossRaidInfoUIPopupState::kId,
                                  [] { BossRaidInfoUIPopupState::OnOpen({.Index = 2}); });
const SampleOpening fourSkills(BossUnitInfoPopupState::kId, [] {
    BossUnitInfoPopupState::OpenPopup(
        SimplePartySlot::Of(WaveUnit{.pos = 5, .rsc_id = 20103, .lv = 40, .size = 2}).unit,
        PopupState::PopupPosition::LEFT);
});
const SampleOpening worldBossReward(BossRaidRewardPopupState::kId, [] {
    BossRaidInfo::Instance().rank_reward_type = static_cast<int32_t>(QFGoodsType::Type::CRYSTAL);
    BossRaidInfo::Instance().rank_reward_quantity = 700;
    BossRaidRewardPopupState::OpenPopup({});
});
const SampleOpening worldBosses(BossRaidUIPopupState::kId, [] {
    QFNetwork::RequestPacketByUnLock<QFReqBossMatchBossList>();
    Game::Push<BossRaidUIPopupState>();
});

}  // namespace
}  // namespace gh
