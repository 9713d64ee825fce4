// The first start of a new player, in the whole client.

#include <gmock/gmock.h>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "features/heroes/UnitManager.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/TutorialManager.h"
#include "standin/StandInAccounts.h"
#include "support/LessonTest.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

class FirstPlayTest : public StartupTest {
protected:
    FirstPlayTest() { StartAsNew(); }

    void StartAsNew() {
        RunToTitle();
        servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("new"); });
        Tap(kTouch);
    }
    void StartAgain() {
        Restart();
        StartAsNew();
    }
    static void Read(std::initializer_list<EXPLAIN_STATE> pages) {
        for (const EXPLAIN_STATE page : pages) LessonTest::ReadPage(page);
    }
    // Up to the moment when the fight can be skipped.
    static void AwaitFightOn(int32_t stageId) {
        StageTest::AwaitBattle();
        EXPECT_EQ(BattleInfo::CurrentStage->stage_id, stageId);
        ASSERT_TRUE(RunUntil([] { return CanTap("Skip"); }, 60)) << ScreenText();
    }
};

constexpr int32_t kBossFight = 240106;

TEST_F(FirstPlayTest, TheBossIsFoughtWithThePointedSkillsAndTheStoryGoesOnInTheFirstStage) {
    using enum EXPLAIN_STATE;
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
    RunFor(1);
    Tap("Skip");
    AwaitFightOn(kBossFight);
    Read({MAX_LEVEL_TUTO_1, MAX_LEVEL_TUTO_2, MAX_LEVEL_TUTO_3, MAX_LEVEL_TUTO_4});
    for (const EXPLAIN_STATE next : {MAX_LEVEL_TUTO_5, MAX_LEVEL_TUTO_6, MAX_LEVEL_TUTO_7}) {
        LessonTest::TapPointer();
        Read({next});
    }
    Read({MAX_LEVEL_TUTO_8, MAX_LEVEL_TUTO_9, MAX_LEVEL_TUTO_10, MAX_LEVEL_TUTO_11});
    AwaitFightOn(101);
    Read({TUTO_DUNGEON_1_1_1});
}

TEST_F(FirstPlayTest, EachFightThatIsDueOpensAgainUntilItIsWonOrSkipped) {
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
    RunFor(1);
    Tap("Skip");
    AwaitFightOn(kBossFight);

    StartAgain();
    AwaitFightOn(kBossFight);
    Tap("Skip");
    AwaitFightOn(101);

    StartAgain();
    AwaitFightOn(101);
    Tap("Skip");
    AwaitFightOn(102);
    Tap("Skip");
    StageTest::AwaitVillage();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(TutorialType::Second_Clear));
    for (const int stage : {0, 1})
        EXPECT_TRUE(DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, stage)->ClearStage) << stage;
    constexpr int32_t kWonHero = 10007;
    EXPECT_TRUE(RunUntil([] { return !UnitManager::IsNewCollectUnit(kWonHero); }, 30)) << "the collection lacks her";
}

// The fight before is over by then, and can't be gone back to.
TEST_F(FirstPlayTest, AStageThatTheServerRefusesIsAskedForAgainFromTheVillage) {
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
    RunFor(1);
    Tap("Skip");
    AwaitFightOn(kBossFight);
    servers->game.FailNext("QFReqBattleStartNormal", 7777);
    Tap("Skip");
    ASSERT_TRUE(RunUntil([] { return CanTap("OK"); }, 60)) << ScreenText();
    Tap("OK");
    AwaitFightOn(101);
}

TEST_F(FirstPlayTest, ARefusedRecordLeadsToTheTitleAndTheSameLessonComesAgain) {
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
    RunFor(1);
    servers->game.FailNext("QFReqTutorialAction", 7777);
    Tap("Skip");
    ASSERT_TRUE(RunUntil([] { return CanTap("OK"); }, 60)) << ScreenText();
    Tap("OK");
    // The title logs in by itself.
    EXPECT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
}

}  // namespace
}  // namespace gh
