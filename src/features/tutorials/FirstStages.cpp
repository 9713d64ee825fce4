#include "features/tutorials/FirstStages.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/PlayState.h"
#include "ui/GameUI.h"

namespace gh {

bool FirstStages::IsOne(TutorialType lesson) {
    return lesson == TutorialType::First_Clear || lesson == TutorialType::Second_Clear;
}

void FirstStages::Enter(TutorialType lesson) {
    TutorialManager::StartTutorial(lesson);
    const int stageIndex = lesson == TutorialType::First_Clear ? 0 : 1;
    BattleInfo::SetStageInfo(DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, stageIndex));
    Game::Instance()->StartRoutine(GameUI::StartLoadingNormalBattleCoroutine());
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
