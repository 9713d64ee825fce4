#include "../SampleOpening.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/PartyDB.h"
#include "features/parties/SimplePartySlot.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/screens/TowerBattleContinueState.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/tower/screens/TowerDungeonRewardPopupState.h"
#include "features/tower/screens/TowerDungeonUnitResetConfrimPopupState.h"
#include "features/tower/screens/TowerDungeonUnitSelectPopupState.h"
#include "features/tower/screens/TowerNestedFriendListPopupState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "features/tower/screens/TowerRewardPopupState.h"
#include "features/tower/screens/UnitBossInfoPopupState.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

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
    using enum PartySet::ServerParty::Type;
    PartySet& parties = PartyDB::Instance().partySet;
    parties.GetPartyByPartyType(TreasureTower).partySlotList = parties.GetPartyByPartyType(NormalDungeon).partySlotList;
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
const SampleOpening towerRewards(TowerDungeonRewardPopupState::kId, [] {
    SampleOpening::All().at(TowerOfTreasureUIPopupState::kId)();
    GameUI::DelayedAction([] { Game::Popup<TowerOfTreasureUIPopupState>().OnReward(); }, 0.5f);
});
const SampleOpening drawnHeroes(TowerDungeonUnitSelectPopupState::kId, [] {
    const auto drawn = JSONObject::Parse(R"({"list": {"1": 10014, "2": 10004, "3": 10003, "4": 10016, "5": 10024,
                                             "6": 10009, "7": 10027, "8": 10037}})");
    UserStat::MyStat().tower_info->Hell().SetChallengeUnitJsonToData(drawn, "list");
    Game::Push<TowerDungeonUnitSelectPopupState>();
});
const SampleOpening oneHeroAnew(TowerDungeonUnitResetConfrimPopupState::kId, [] {
    SampleOpening::All().at(TowerDungeonUnitSelectPopupState::kId)();
    Game::Push<TowerDungeonUnitResetConfrimPopupState>({.m_index = 4});
});
const SampleOpening towerBoss(UnitBossInfoPopupState::kId, [] {
    UnitBossInfoPopupState::OnOpen(SimplePartySlot::Of(WaveUnit{.pos = 5, .rsc_id = 20108, .lv = 40, .size = 2}).unit);
});

}  // namespace
}  // namespace gh
