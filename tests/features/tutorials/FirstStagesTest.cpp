// The first two stages, in which a new player learns to fight.

#include <gmock/gmock.h>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "engine/display/Painter.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/FirstStages.h"
#include "features/tutorials/TutorialManager.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

class FirstStagesTest : public LessonTest {
protected:
    FirstStagesTest() : LessonTest("new") {
        LogInAsNew({Prologue, BeforeMaxLevelBattle, MaxLevelBattle, AfterMaxLevelBattle});
    }

    static void AwaitStandby(int32_t wave) {
        ASSERT_TRUE(RunUntil(
            [=] { return TheBattle().wave_num == wave && TheBattle().state == BATTLE_STATE::WAVE_MOVE_STANDBY; }, 120))
            << ScreenText();
    }
    static void Picture(const std::string& name) {
        if (const char* folder = std::getenv("POPUP_PICTURES")) SavePicture(std::string(folder) + "/" + name + ".png");
    }
};

TEST_F(FirstStagesTest, ANewPlayerIsLedThroughTheFirstStageIntoTheSecond) {
    FirstStages::Enter(First_Clear);
    AwaitBattle();
    ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::EXPLAIN_POPUP; }));
    RunFor(2);
    Picture("first-page");
    ReadPage(TUTO_DUNGEON_1_1_1);
    RunFor(0.5);
    Picture("enemies");
    TapPointer();
    RunFor(1.5);
    Picture("picture");
    ReadPage(TUTO_DUNGEON_1_1_2);
    RunFor(0.5);
    Picture("first-skill");
    TapPointer();
    for (const int32_t wave : {1, 2}) {
        ASSERT_TRUE(RunUntil([] { return TheBattle().state == BATTLE_STATE::FIGHTING; }));
        TheBattle().enemySquad.KillUnitAll();
        if (wave == 1) TapPointer();
    }
    AwaitStandby(3);
    EXPECT_EQ(TutorialManager::CurrentTutorialProcess()->Step, 10);
    TheBattle().StartFighting();
    WinByForce();
    TheBattle().GoToResultState();
    EXPECT_FALSE(CanTap("Skip")) << "It would cover how a screen over the result is closed.";
    ShowWholeResult();
    ReadPage(TUTO_DUNGEON_CLEAR_1);
    RunFor(0.5);
    Picture("next-stage");
    TapPointer();
    ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::DUNGEON_GUIDE_POPUP; }));
    RunFor(0.5);
    Picture("start");
    EXPECT_TRUE(Game::Popup<PartySelectUIPopupState>().Heroes().FindUnitIconInfoAt(2)->bBlind) << "he can't join yet";
    TapPointer();
    AwaitBattle();
    EXPECT_EQ(TutorialManager::CurrentTutorialProcess()->TutorialType(), Second_Clear);
    ReadPage(TUTO_DUNGEON_2_1_1);
}

TEST_F(FirstStagesTest, AnArrowPointsAtNoSkillThatWouldComeTooLate) {
    const auto expectCast = [](int32_t wave) {
        TapPointer();
        const auto isCast = [] {
            const BattleLog* action = TheBattle().logManager.GetCurLog();
            return action && action->IsActiveSkill();
        };
        const bool isOver = RunUntil([&] { return isCast() || TheBattle().wave_num != wave; }, 120);
        EXPECT_TRUE(isOver && isCast()) << BattleInfo::CurrentStage->stage_id << ", wave " << wave;
        TheBattle().enemySquad.KillUnitAll();
    };
    FirstStages::Enter(First_Clear);
    AwaitBattle();
    ReadPage(TUTO_DUNGEON_1_1_1);
    TapPointer();
    ReadPage(TUTO_DUNGEON_1_1_2);
    for (const int32_t wave : {1, 2}) expectCast(wave);
    AwaitStandby(3);
    TheBattle().StartFighting();
    WinByForce();
    ShowWholeResult();
    ReadPage(TUTO_DUNGEON_CLEAR_1);
    for (int taps = 0; taps < 2; ++taps) TapPointer();
    AwaitBattle();
    for (const EXPLAIN_STATE page : {TUTO_DUNGEON_2_1_1, TUTO_DUNGEON_2_1_2}) ReadPage(page);
    expectCast(1);
}

TEST_F(FirstStagesTest, WhoSkipsOnlyAfterTheVictoryHasWonAllTheSame) {
    FirstStages::Enter(First_Clear);
    AwaitBattle();
    for (const int32_t wave : {1, 2, 3}) {
        AwaitStandby(wave);
        Game::ClearSubGameState();
        TutorialManager::CurrentTutorialProcess()->Step = 10;  // As in the last wave.
        TheBattle().StartFighting();
        RunTo(BATTLE_STATE::FIGHTING);
        TheBattle().enemySquad.KillUnitAll();
    }
    RunTo(BATTLE_STATE::JUDGE);
    Tap("Skip");
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText() || BattleInfo::CurrentStage->stage_id == 102; }, 20));
    EXPECT_EQ(ErrorDialogText(), std::nullopt);
    AwaitBattle();
}

// At its last wave the lesson waits for the victory.
TEST_F(FirstStagesTest, WhoLosesTheFirstStageIsLedBackAndTaughtAnew) {
    FirstStages::Enter(First_Clear);
    AwaitBattle();
    ASSERT_TRUE(RunUntil([] { return TheBattle().state == BATTLE_STATE::WAVE_MOVE_STANDBY; }));
    Game::ClearSubGameState();
    TutorialManager::CurrentTutorialProcess()->Step = 10;
    TheBattle().StartFighting();
    RunTo(BATTLE_STATE::FIGHTING);
    TheBattle().heroSquad.KillUnitAll();
    RunTo(BATTLE_STATE::JUDGE);
    ShowWholeResult();
    Tap("Village");
    AwaitVillage();
    AwaitBattle();
    ReadPage(TUTO_DUNGEON_1_1_1);
    EXPECT_FALSE(TutorialManager::IsTutorialCleared(First_Clear));
}

// The result offers the stage before, which teaches nothing any more and does not stand for the lost one.
TEST_F(FirstStagesTest, WhoLosesTheSecondStageMayFightTheFirstAgainBeforeIt) {
    LogInAsNew({Prologue, BeforeMaxLevelBattle, MaxLevelBattle, AfterMaxLevelBattle, First_1Wave, First_Clear});
    DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, 0)->SetStageClear(3);
    FirstStages::Enter(Second_Clear);
    AwaitBattle();
    ReadPage(TUTO_DUNGEON_2_1_1);
    ReadPage(TUTO_DUNGEON_2_1_2);
    TapPointer();
    RunTo(BATTLE_STATE::FIGHTING);
    TutorialManager::CurrentTutorialProcess()->Step = 10;  // As in the last wave.
    TheBattle().heroSquad.KillUnitAll();
    RunTo(BATTLE_STATE::JUDGE);
    ShowWholeResult();
    Tap("Previous stage");
    ASSERT_TRUE(RunUntil([] { return CanTap("Start_Button"); })) << ScreenText();
    Tap("Start_Button");
    AwaitBattle();
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 101);
    for (const int32_t wave : {1, 2, 3}) {
        AwaitStandby(wave);
        EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << ScreenText();
        EXPECT_FALSE(CanTap("Skip")) << "It would skip the second stage.";
        TheBattle().StartFighting();
        RunTo(BATTLE_STATE::FIGHTING);
        TheBattle().enemySquad.KillUnitAll();
    }
    RunTo(BATTLE_STATE::JUDGE);
    ShowWholeResult();
    EXPECT_TRUE(TutorialManager::IsAhead(Second_Clear));
    Tap("Next battle");
    ASSERT_TRUE(RunUntil([] { return CanTap("Start_Button"); })) << ScreenText();
    Tap("Start_Button");
    AwaitBattle();
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 102);
}

}  // namespace
}  // namespace gh
