// The story of the third to the sixth stage, told while they are fought.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

using enum TutorialType;
using enum EXPLAIN_STATE;

class StageStoriesTest : public LessonTest {
protected:
    // Each wave falls as soon as the player has read what there is to read.
    static void WinWave(int32_t wave) {
        ASSERT_TRUE(RunUntil([] { return TheBattle().state == BATTLE_STATE::WAVE_MOVE_STANDBY; }, 60)) << ScreenText();
        EXPECT_EQ(TheBattle().wave_num, wave);
        TheBattle().StartFighting();
        RunTo(BATTLE_STATE::FIGHTING);
        TheBattle().enemySquad.KillUnitAll();
    }
    static void LoseWave(int32_t wave) {
        ASSERT_TRUE(RunUntil([=] { return TheBattle().wave_num == wave; }, 60)) << ScreenText();
        LoseByForce();
        ASSERT_TRUE(RunUntil([] { return CanTap("Cancel"); })) << ScreenText();
    }
};

TEST_F(StageStoriesTest, TheThirdStageBeginsAndEndsWithAPageAndTellsThemOnce) {
    LogInWithout({Third_1Wave, Third_Clear});
    StartStage(103);
    ReadPage(TUTO_DUNGEON_3_1_1);
    EXPECT_TRUE(RunUntil([] { return ScreenText().find("to begin the fight") != std::string::npos; })) << ScreenText();
    WinWave(1);
    LoseWave(2);
    Tap("OK");  // Fight on.
    for (const int32_t wave : {2, 3}) WinWave(wave);
    RunTo(BATTLE_STATE::JUDGE);
    RunFor(2);
    Finger::TapAt(Screen::Size() / 2);
    ReadPage(TUTO_DUNGEON_CLEAR_3);
    EXPECT_TRUE(RunUntil([] { return CanTap("Next battle"); })) << ScreenText();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(Third_1Wave) && TutorialManager::IsTutorialCleared(Third_Clear));
    EXPECT_EQ(TutorialManager::CurrentStoryProcess(), nullptr);
    ExpectSameAfterLogin();
}

TEST_F(StageStoriesTest, TheSixthStageTellsItsEndBeforeTheLastWave) {
    LogInWithout({Sixth_1Wave, Sixth_Clear});
    StartStage(106);
    ReadPage(TUTO_DUNGEON_6_1_1);
    for (const int32_t wave : {1, 2}) WinWave(wave);
    ReadPage(TUTO_DUNGEON_6_3_1);
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(Sixth_Clear); }));
    WinWave(3);
    RunTo(BATTLE_STATE::JUDGE);
    ShowWholeResult();
}

// The guide to what would help opens the hero hall over the lost battle, and that has a page of its own.
TEST_F(StageStoriesTest, ALostStageLeavesThePagesOfOtherScreensAlone) {
    LogInWithout({Third_1Wave, Third_Clear});
    StartStage(103);
    ReadPage(TUTO_DUNGEON_3_1_1);
    for (const int32_t wave : {1, 2}) WinWave(wave);
    LoseWave(3);
    Tap("Cancel");
    RunTo(BATTLE_STATE::JUDGE);
    GameUI::OpenExplainPopup(TUTO_SKILL_MANAGEMENT);
    ReadPage(TUTO_SKILL_MANAGEMENT);
    RunFor(1);
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << ScreenText();
    EXPECT_FALSE(TutorialManager::IsTutorialCleared(Third_Clear));
}

}  // namespace
}  // namespace gh
