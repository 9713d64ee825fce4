// The first start of a new player, in the whole client.

#include <gmock/gmock.h>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/display/Painter.h"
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
    static void Picture(const std::string& name) {
        if (const char* folder = std::getenv("POPUP_PICTURES")) SavePicture(std::string(folder) + "/" + name + ".png");
    }
    // Up to the moment when the fight can be skipped.
    static void AwaitFightOn(int32_t stageId) {
        StageTest::AwaitBattle();
        EXPECT_EQ(BattleInfo::CurrentStage->stage_id, stageId);
        ASSERT_TRUE(RunUntil([] { return CanTap("Skip"); }, 60)) << ScreenText();
    }
};

constexpr int32_t kBossFight = 240106;

TEST_F(FirstPlayTest, EachFightThatIsDueOpensAgainUntilItIsWonOrSkipped) {
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
    RunFor(1);
    Tap("Skip");
    AwaitFightOn(kBossFight);
    RunFor(3);
    Picture("boss");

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
    for (const auto lesson : {TutorialType::First_Clear, TutorialType::Second_Clear})
        EXPECT_TRUE(TutorialManager::IsTutorialCleared(lesson));
    EXPECT_TRUE(BattleInfo::CurrentStage == nullptr || BattleInfo::CurrentStage->ClearStage);
}

}  // namespace
}  // namespace gh
