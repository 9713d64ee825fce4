#include "features/tutorials/FirstStages.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/PlayState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

Stage* StageOf(TutorialType lesson) {
    return DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, lesson == TutorialType::First_Clear ? 0 : 1);
}

}  // namespace

bool FirstStages::IsOne(TutorialType lesson) {
    return lesson == TutorialType::First_Clear || lesson == TutorialType::Second_Clear;
}

bool FirstStages::IsElsewhere(TutorialType lesson) {
    return IsOne(lesson) && BattleInfo::CurrentStage != StageOf(lesson);
}

// When the server refuses the start, its routine ends without a load. The fight before it is over by then, so once the
// player has read why, only the village can lead on.
void FirstStages::Enter(TutorialType lesson) {
    TutorialManager::StartTutorial(lesson);
    BattleInfo::SetStageInfo(StageOf(lesson));
    const RoutineHandle start = Game::Instance()->StartRoutine(GameUI::StartLoadingNormalBattleCoroutine());
    GameUI::ConditionDelayedAction(
        [] {
            if (Battle* former = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr)
                former->BattleEnd();
        },
        [start] {
            return !start.IsRunning() && Game::CountSubGameStateStack() == 0 &&
                   !NetworkErrorAlertPopupState::IsOpening();
        });
}

void FirstStages::EnterFromVillage(TutorialType lesson) {
    GameUI::TutorialLock();
    GameUI::ConditionDelayedAction(
        [lesson] {
            GameUI::TutorialUnlock();
            Enter(lesson);
        },
        PlayState::IsPlaying);
}

}  // namespace gh
