// The road through the story, by touch, in the whole client.

#include <gmock/gmock.h>

#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/buttons/UINormalDungeon.h"
#include "play/Walk.h"
#include "play/Ways.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/StandInAccounts.h"
#include "support/LessonTest.h"
#include "support/StartupTest.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::Contains;

class StoryRoadTest : public StartupTest {
protected:
    void EnterAs(std::string_view startingPoint) {
        RunToTitle();
        servers->game.WithAccounts([&](StandInAccounts& accounts) { accounts.ChooseStartingPoint(startingPoint); });
        TouchAndRunToVillage();
        RunFor(1);
        for (int boards = 0; boards < 10 && Game::CountSubGameStateStack() > 0; ++boards) {  // The daily rewards.
            PressBackKey();
            RunFor(1);
        }
        UserDataManager::CurrentUserData()->shownEventNoticeWorldMap.Set(2);  // Event dungeons are no news.
    }

    // A strong party, with all stars of the stages before this one and none from there on.
    void StandBefore(int32_t stageId) {
        EnterAs("seasoned");
        servers->game.WithPlayer([stageId](StandIn::Player& player) {
            std::erase_if(player.stars, [=](const auto& stage) { return stage.first >= stageId; });
            for (auto& [stage, stars] : player.stars) stars = 3;
            for (auto* dungeons : {&player.cleared_dungeons, &player.rewarded_dungeons})
                std::erase_if(*dungeons, [=](int32_t id) { return id >= stageId / 100; });
            player.parties[1].members = {0, 112, 0, 111, 109, 107, 0, 102, 0};
            for (const int64_t id : {112, 111, 109, 107, 102}) {
                player.SetLevel(player.heroes.At(id), 99);
                player.heroes.At(id).powerup = 30;
            }
        });
        Game::LogoutSeq(false, false);
        EnterAs("seasoned");
    }

    static void TapInTurn(std::initializer_list<std::string_view> controls) {
        for (const std::string_view control : controls) {
            Tap(control);
            RunFor(1.2);
        }
    }
    static void Win(std::string_view row) {
        TapInTurn({row});
        if (Game::IsStackedSubGameState(Game::GAME_GUIDE_POPUP_STATE)) Finger::Back();  // It opens by itself, once.
        RunFor(0.5);
        Tap("Start_Button");
        StageTest::AwaitBattle();
        StageTest::WinByForce();
        StageTest::ShowWholeResult();
    }
    static void BackToTheMap() {
        Tap("World map");
        StageTest::AwaitVillage();
        RunFor(2);
    }
    static int32_t ListedDungeon() {
        return CanTap("StageList/CloseButton") ? UIDungeon::StageList()->Dungeon()->dungeon_id : 0;
    }
};

TEST_F(StoryRoadTest, AClearedDungeonPaysOnceOpensTheNextAndStaysWithItsAccount) {
    StandBefore(106);
    TapInTurn({"01NormalDungeonButton", "Normal01/Dungeon"});
    const auto crystals = UserStat::MyStat().Crystal();
    Win("5/DungeonList");
    EXPECT_THAT(ScreenTexts(), Contains("Bramble Vale cleared!"));
    TapInTurn({"OK"});
    BackToTheMap();
    const auto paid = UserStat::MyStat().Crystal();
    EXPECT_GE(paid, crystals + 50);
    EXPECT_THAT(ScreenTexts(), Contains("The road to Mirror Fen is open!"));
    Finger::TapAt(Screen::Size() / 2);
    LessonTest::ReadPage(EXPLAIN_STATE::DUNGEON_EVENT_1_AFTER);
    RunFor(1);
    EXPECT_EQ(ListedDungeon(), 2);

    UINormalDungeon::At(StoryPlace::Of(1))->Select();
    RunFor(2);
    Win("5/DungeonList");
    BackToTheMap();
    EXPECT_EQ(ListedDungeon(), 1);
    EXPECT_EQ(UserStat::MyStat().Crystal(), paid);

    Restart();
    EnterAs("seasoned");
    TapInTurn({"01NormalDungeonButton"});
    RunFor(20);  // The chat's news floats over the map.
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"Bramble Vale, 18/18 stars", "18/126"}));

    Game::LogoutSeq(false, false);
    EnterAs("novice");
    TapInTurn({"01NormalDungeonButton"});
    EXPECT_THAT(ScreenTexts(), Contains("0/126"));
    EXPECT_FALSE(StoryPlace::Of(1).Row()->Rewarded || StoryPlace::Of(2).Row()->Opened());
}

TEST_F(StoryRoadTest, TheLastStarsOfADifficultyCanBeClaimedAtOnce) {
    StandBefore(706);
    TapInTurn({"01NormalDungeonButton", "Normal07/Dungeon"});
    Win("5/DungeonList");
    TapInTurn({"OK"});
    BackToTheMap();
    const auto crystals = UserStat::MyStat().Crystal();
    TapInTurn({"RewardButton", "Claim"});
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals + 300);
}

TEST_F(StoryRoadTest, AfterManyBattlesOnAnyDisplayNothingOnTheMapIsDoubledLostOrLocked) {
    StandBefore(102);
    TapInTurn({"01NormalDungeonButton", "Normal01/Dungeon"});
    for (int battle = 0; battle < 10; ++battle) {
        Walk::Take(battle % 2 == 0 ? "size 1024x768" : "size 1440x720");
        Win("0/DungeonList");
        BackToTheMap();
        ASSERT_EQ(ListedDungeon(), 1);
        EXPECT_EQ(UIDungeon::DungeonList().size(), 18);
        EXPECT_EQ(UIDungeon::StageList()->ScrollList().Count(), 6);
        EXPECT_THAT(ScreenTexts(), Contains("Crystal x50").Times(1));
        EXPECT_TRUE(CanTap("WorldMapCloseButton") && CanTap("RewardButton") && CanTap("5/DungeonList"));
    }
}

// The stage that ends a dungeon, and the first of what it opens.
class StoryGateTest : public StoryRoadTest, public testing::WithParamInterface<std::pair<int32_t, int32_t>> {};

TEST_P(StoryGateTest, TheWalkToAResultGoesOnIntoWhatHasOpened) {
    StandBefore(GetParam().first);
    Walk::GoTo("result");
    TapInTurn({"OK"});
    BackToTheMap();
    Walk::GoTo("result");
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, GetParam().second);
}

INSTANTIATE_TEST_SUITE_P(, StoryGateTest,
                         testing::Values(std::pair{106, 201}, std::pair{706, 1101}, std::pair{1706, 2101}));

}  // namespace
}  // namespace gh
