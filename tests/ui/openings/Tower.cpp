#include "../SampleOpening.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/SimplePartySlot.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/screens/TowerBattleContinueState.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/tower/screens/TowerDungeonRewardPopupState.h"
#include "features/tower/screens/TowerNestedFriendListPopupState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "features/tower/screens/TowerRewardPopupState.h"
#include "features/tower/screens/UnitBossInfoPopupState.h"

namespace gh {
namespace {

void ChooseTowerFloor(int32_t stageId, int32_t floor) {
    BattleInfo::Instance().SetStageInfoWithFloor(DungeonDB::Instance().dungeonSet.GetDungeonStage(stageId), floor);
}

const SampleOpening tower(TowerOfTreasureUIPopupState::kId, [] {
    Game::Push<TowerOfTreasureUIPopupState>();
    Game::Popup<TowerOfTreasureUIPopupState>().OnInitPopupNetworkCallback();
});
const SampleOpening towerParty(TowerDungeonPartySelectPopupState::kId, [] {
    ChooseTowerFloor(110241, 41);
    TowerDungeonPartySelectPopupState::OnOpen("Tower of Treasure (Hard) Floor 41", false);
});
const SampleOpening towerWin(TowerRewardPopupState::kId, [] {
    ChooseTowerFloor(110138, 38);
    const BattleResultReward::reward_item rewards[] = {
        {.type = BattleLoot::DROP_TYPE::GOLD_BOX, .count = 8600},
        {.rsc_id = 1, .type = BattleLoot::DROP_TYPE::UNIT_TICKET_FRAGMENT, .count = 3}};
    TowerRewardPopupState::OpenPopup(rewards, [] {}, [] {});
});
const SampleOpening towerLoss(TowerBattleContinueState::kId, [] {
    ChooseTowerFloor(110141, 41);
    Game::Push<TowerBattleContinueState>();
});
const SampleOpening towerFriends(TowerNestedFriendListPopupState::kId, [] {
    TowerNestedFriendListPopupState::OpenPopup(TowerInfoDB::NORMAL, 12, QFSocial::Instance().Friends());
});
const SampleOpening towerBoss(UnitBossInfoPopupState::kId, [] {
    UnitBossInfoPopupState::OnOpen(SimplePartySlot::Of(WaveUnit{.pos = 5, .rsc_id = 20108, .lv = 40, .size = 2}).unit);
});

}  // namespace
}  // namespace gh
