// The tower has no result panel, only the player's level beside the judgement, and popups. The sky castle pays in the
// same popup; whoever gets nothing there leaves at once.

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/ScreenPlacement.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/screens/TowerRewardPopupState.h"
#include "features/tutorials/TutorialManager.h"

namespace gh {

namespace {

bool HasNextFloor() {
    return DungeonDB::Instance().dungeonSet.Get_NEXT_STAGE(Battle::CurrentStage()) != nullptr;
}

void ReportFloorToGuild(int32_t stageId) {
    using enum QFGuild::CONDITION_TYPE;
    using enum GuildDataManager::BATTLE_CHECK_TYPE;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::BATTLE_DAMAGE,
                                    {{BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::TOWER_OF_TREASURE},
                                     {BATTLE_STATE_INDEX, stageId},
                                     {BATTLE_DAMAGE, GuildDataManager::GetBattleDamage(DAMAGE_OVER)},
                                     {BATTLE_DAMAGE, GuildDataManager::GetBattleDamage(SPECIFIC_DAMAGE_777)}});
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::DUNGEON_CLEAR, {{BATTLE_STATE_INDEX, stageId}});
}

}  // namespace

void BattleResult::SetTowerResultUserInfoUI() {
    OpenPanel("BattleHUD/Tower");
    panel.Anchor("TeamLevelGroup", HorizontalEdge::Left, VerticalEdge::Top, {120, -100});
    panel.Anchor(ResultButtonBar::kBar, HorizontalEdge::Center, VerticalEdge::Center, {0, -45});
    panel.SetActive(ResultButtonBar::kBar, false);
    panel.Bind(ResultButtonBar::kExit, "BattleEndButton");
    panel.Bind(ResultButtonBar::kStop, "BattleAutoRepeatButton_On");

    panel.ShowPlayerLevel();
    Hud::Play(panel.FindOptional("TeamLevelGroup"), "Popup_Notice_TwoButton");
    if (IsWon()) ReportFloorToGuild(Battle::CurrentStage().stage_id);
}

void BattleResult::SetSceneForTower() {
    battleObject = Battlefield::Running().Root();
    SetAniState(RESULT_ANI_STATE::NONE);
    if (IsWon() && !reward.RewardItems().empty()) {
        AfterLevelup(WhileShown(&BattleResult::ShowTowerReward));
    } else if (IsWon() && BattleSpeed::IsRepeating() && HasNextFloor()) {
        SetAniState(RESULT_ANI_STATE::TOWER_VICTORY_END);
    } else if (IsWon() || isPauseExit || Battle::Category() == DUNGEON_CATEGORY::SKY_CASTLE) {
        Battlefield::Running().BattleEnd();
    } else {
        if (BattleSpeed::IsRepeating()) GameUI::BattleAutoRepeatButton_On();
        Game::PushSubGameState(Game::TOWER_BATTLE_CONTINUE);
    }
}

void BattleResult::ShowTowerReward() {
    if (!HasNextFloor()) BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    const auto leave = [] {
        if (Battle* battle = Battle::Instance()) battle->BattleEnd();
    };
    TowerRewardPopupState::OpenPopup(reward.RewardItems(), leave, GameUI::BattleNextStageButton);
    if (!TutorialManager::IsTutorialPlaying()) TutorialManager::TutorialCheckCondition();
}

}  // namespace gh
