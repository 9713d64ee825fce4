#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/GameUIBattle.h"
#include "engine/controls/SpriteText.h"
#include "lobby/InterruptActionManager.h"
#include "player/UserStat.h"
#include "standin/player/Player.h"
#include "support/StageTest.h"

namespace gh {

namespace {

class StoryResultTest : public StageTest {
protected:
    StoryResultTest() : StageTest("seasoned") {}
};

TEST_F(StoryResultTest, AutoRepeatWithTwoPointsFightsThreeBattlesAndStopsWithItsDialog) {
    const auto isPartyScreenOpen = [] { return Game::IsStackedSubGameState(Game::PARTY_SELECT_UI_POPUP_STATE); };
    ChangePlayer([](StandIn::Player& player) {
        using enum QFGoodsType::Type;
        player.Spend({AUTO_PLAY, UserStat::MyStat().AutoPlayP() - 2});
    });
    StartStage(101);
    GameUI::BattleAutoRepeatButton_Off();
    for (int battle = 1; battle <= 2; ++battle) {
        WinByForce();
        ASSERT_TRUE(RunUntil(isPartyScreenOpen, 20)) << ScreenText();
        AwaitBattle();
    }
    WinByForce();
    ASSERT_TRUE(RunUntil([] { return ScreenText().find("no auto-repeat points") != std::string::npos; }, 20));
    EXPECT_FALSE(isPartyScreenOpen());
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), BattleInfo::AutoRepeatPlayState::None);
    ExpectSameAfterLogin();
}

TEST_F(StoryResultTest, TheMailButtonOpensTheLettersWithEnergy) {
    const auto waiting = [] {
        return TheBattle().result.panel.Get<SpriteText>("Button_Post/Count_Frame/Count_Number").Text();
    };
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    EXPECT_EQ(waiting(), "3");
    Tap("PostButton");
    RunRequests();
    Tap("0/04Button");
    RunRequests();
    Tap("PostUI/Close Button");
    RunFor(0.5);
    EXPECT_EQ(waiting(), "2");
    EXPECT_TRUE(CanTap("PostButton"));
}

TEST_F(StoryResultTest, TheMapsOffersComeAfterABattle) {
    bool hasBeenOffered = false;
    Enter(Game::PLAY_STATE);
    InterruptActionManager::EnqueueAction(InterruptActionManager::OnWorldmap, {}, 0,
                                          [&](int32_t) { hasBeenOffered = true; });
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    RunFor(1);
    EXPECT_FALSE(hasBeenOffered);
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    GameUI::BattleEndButton();
    EXPECT_TRUE(RunUntil([&] { return hasBeenOffered; }, 20)) << ScreenText();
}

}  // namespace

}  // namespace gh
