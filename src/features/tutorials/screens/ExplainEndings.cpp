#include "features/tutorials/screens/ExplainEndings.h"

#include <utility>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleTutorial.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace endings {

using enum EXPLAIN_STATE;
using enum TutorialType;

// Stories of several pages, which are told in one go.
constexpr std::pair<EXPLAIN_STATE, EXPLAIN_STATE> kChains[] = {
    {DUNGEON_EVENT_2_LAST_1, DUNGEON_EVENT_2_LAST_3}, {DUNGEON_EVENT_3_OPEN_1, DUNGEON_EVENT_3_OPEN_6},
    {DUNGEON_EVENT_4_LAST_1, DUNGEON_EVENT_4_LAST_4}, {DUNGEON_EVENT_5_LAST_1, DUNGEON_EVENT_5_LAST_4},
    {DUNGEON_EVENT_6_OPEN_1, DUNGEON_EVENT_6_OPEN_2}, {DUNGEON_EVENT_6_LAST_1, DUNGEON_EVENT_6_LAST_3},
    {DUNGEON_EVENT_7_LAST_1, DUNGEON_EVENT_7_LAST_5},
};

constexpr std::pair<EXPLAIN_STATE, TutorialType> kTold[] = {
    {TUTO_BONUS_MONSTER, BonusMonster},        {DUNGEON_EVENT_2_OPEN_1, DungeonEvent2_1},
    {DUNGEON_EVENT_3_OPEN_6, DungeonEvent3_1}, {DUNGEON_EVENT_4_OPEN_1, DungeonEvent4_1},
    {DUNGEON_EVENT_5_OPEN_1, DungeonEvent5_1}, {DUNGEON_EVENT_6_OPEN_2, DungeonEvent6_1},
    {DUNGEON_EVENT_7_OPEN_1, DungeonEvent7_1}, {GUILD_INTRO_MENU_1, GuildNoneMember},
    {GUILD_INTRO_MENU_2, GuildMember},
};

void TeachAutoBattle() {
    TutorialManager::StartTutorial(AutoBattle);
    TutorialManager::RunCurrentTutorial();
}

void FightBonusMonster() {
    TutorialManager::DungeonGuide_Step_Button();
    if (Battle* battle = Battle::Instance(); battle && Battle::AutoBattleStart == AutoStartState::FullAuto)
        battle->StartFighting();
}

// The list comes in with a clip.
void PointAtFirstStage() {
    GameUI::ConditionDelayedAction(
        [] {
            if (UIStageList* stages = UIDungeon::StageList()) stages->ShowFirstDungeonNextStageIndicator(0);
        },
        [] { return !UIDungeon::StageList() || UIDungeon::StageList()->IsStill(); });
}

constexpr std::pair<EXPLAIN_STATE, void (*)()> kDeeds[] = {
    {TUTO_BONUS_MONSTER, FightBonusMonster},
    {DUNGEON_EVENT_2_OPEN_1, TeachAutoBattle},
    {DUNGEON_EVENT_2_LAST_3, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_3_OPEN_6, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_3_LAST_1, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_4_OPEN_1, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_4_LAST_4, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_5_OPEN_1, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_5_LAST_4, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_6_OPEN_2, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_6_LAST_3, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_7_OPEN_1, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_7_LAST_5, ExplainPopupState::CheckBonusMonster},
    {DUNGEON_EVENT_1_AFTER, PointAtFirstStage},
};

}  // namespace endings
}  // namespace

void ExplainEndings::Follow(EXPLAIN_STATE page) {
    for (const auto& [first, last] : endings::kChains) {
        if (page >= first && page < last)
            return GameUI::OpenExplainPopup(static_cast<EXPLAIN_STATE>(static_cast<int>(page) + 1));
    }
    for (const auto& [told, tutorial] : endings::kTold) {
        if (told == page && !TutorialManager::IsTutorialCleared(tutorial)) TutorialManager::SetTutorialClear(tutorial);
    }
    for (const auto& [ended, follow] : endings::kDeeds) {
        if (ended == page) follow();
    }
}

void ExplainPopupState::CheckBonusMonster() {
    Battle* battle = Battle::Instance();
    if (!battle || battle->tutorial.PointAtBonusMonster()) return;
    if (battle->ATB.choice.IsHeroSkillSelect() || Battle::AutoBattleStart == AutoStartState::FullAuto)
        battle->StartFighting();
}

}  // namespace gh
