#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/GameUIBattle.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/Area.h"
#include "engine/controls/SpriteText.h"
#include "features/packages/screens/PackageInfoPopupState.h"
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
    Tap("BattleUIRepeatBT/Off");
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

TEST_F(StoryResultTest, ANewLevelBringsTheEnergyThatItTells) {
    constexpr int32_t kBefore = 10;
    ChangePlayer([](StandIn::Player& player) {
        player.exp = player.tables.user_level->list.at(30).exp_floor_this_level - 1;
        player.artifacts[static_cast<int32_t>(Artifact::ArtifactType::EnergyInc)] = 10;
        player.purse["action_point"] = kBefore;
    });
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    const int32_t gained = UserStat::MyStat().Energy() - kBefore + Battle::CurrentStage().cost;
    EXPECT_THAT(ScreenText(), testing::HasSubstr(Format("Energy + {0}  ", gained)));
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

TEST_F(StoryResultTest, AHerosGainStandsClearOfTheLevel) {
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    SlotRewardBar& bar = (*TheBattle().heroSquad.Living().begin())->rewardBar;
    bar.Set_Level_Text(39);
    bar.Set_Add_Exp(12800);
    const auto area = [&bar](const char* text) {
        return Flat(bar.sruiObject->Get<SpriteText>(Format("ExpGaugeUI/{0}", text)).WorldBounds());
    };
    EXPECT_LT(area("Text_Level").Max().x, area("Text_Exp").x);
}

TEST_F(StoryResultTest, TheDaysPackageIsOfferedOnTheMapAfterABattle) {
    constexpr int32_t kPackage = PackageInfoPopupState::STEP_UP_PACKAGE;
    std::ranges::find(Game::RSC().shop_package->list, kPackage, &Package::id)->condition_pop =
        static_cast<int32_t>(Package::PopupOpenCondition::DailyOnWorldMap);
    Enter(Game::PLAY_STATE);
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    RunFor(1);
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(kPackage));
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    Tap("Button/Button_OK");
    EXPECT_TRUE(RunUntil([] { return PackageInfoPopupState::IsOpen(kPackage); }, 20)) << ScreenText();
}

}  // namespace

}  // namespace gh
