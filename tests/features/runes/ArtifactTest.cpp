#include <gmock/gmock.h>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/requests/QFReqArtifactLevelup.h"
#include "features/runes/requests/QFReqArtifactState.h"
#include "player/requests/QFReqGoodsState.h"
#include "support/DeedWatch.h"
#include "support/GearTest.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

class ArtifactTest : public GearTest {
protected:
    using enum Artifact::ArtifactType;

    static void SetEffect(Artifact::ArtifactType type, int32_t effect) {
        Game::RSC().artifact->tDic.At(type).tData.At(1).effect = effect;
        Game::artifact().SetCurrentArtifactLevel(type, 1);
    }
};

TEST_F(ArtifactTest, AReductionIsCutToWholeCoins) {
    const struct {
        int32_t effect, cost, price;
    } cases[] = {{1500, 1000, 850}, {1500, 7, 6}, {1234, 999, 876}, {5300, 100, 47}, {0, 500, 500}};
    for (const auto& c : cases) {
        SetEffect(ItemUnmountCostReduce, c.effect);
        EXPECT_EQ(ArtifactInfo::UnmountPrice(c.cost), c.price) << c.effect;
    }
}

TEST_F(ArtifactTest, TellsEffectsAndCostsUpToTheHighestLevel) {
    SetEffect(FireUp, 1250);
    EXPECT_EQ(ArtifactInfo::GetArtifactDetailAfterSetLevelMax(FireUp, 0), "Attack & defence of fire heroes");
    EXPECT_EQ(ArtifactInfo::GetArtifactDetailAfterSetLevelMax(FireUp, 1), "Attack & defence of fire heroes + 12.5%");
    EXPECT_EQ(ArtifactInfo::GetArtifactDetailAfterSetLevelMax(FireUp, 99), "Attack & defence of fire heroes + 10%");
    EXPECT_EQ(ArtifactInfo::GetArtifactCommentAfterSetLevelMax(RepeatBattleUp), "Up to 100, for the whole account.");
    EXPECT_EQ(ArtifactInfo::GetArtifactName(None), std::nullopt);

    const struct {
        int32_t level, effect, cost;
    } cases[] = {{0, 0, 50}, {9, 900, 500}, {10, 1000, 0}, {11, 0, 0}, {-5, 0, 0}};
    for (const auto& c : cases) {
        Game::artifact().SetCurrentArtifactLevel(HpUp, c.level);
        EXPECT_EQ(Game::artifact().GetCurrentEffect(HpUp), c.effect) << c.level;
        EXPECT_EQ(Game::artifact().GetCurrentLevelUpCost(HpUp), c.cost) << c.level;
    }
}

TEST_F(ArtifactTest, LevelsSetThePlayersPaceAndLimits) {
    ChangePlayer([](StandIn::Player& player) { player.artifacts = {{10, 5}, {19, 2}}; });
    const UserStat& stat = UserStat::MyStat();
    EXPECT_EQ(stat.EnergyPlusTime, 285);
    EXPECT_EQ(stat.AutoPlayPDefaultLimit, 120);

    TakeSentApis();
    Ask<QFReqArtifactState>();
    server.ReplyNext("QFReqArtifactState", JSONObject::Object({{"artifact_state_list", 0}}));
    Ask<QFReqArtifactState>();
    EXPECT_EQ(TakeSentApis(),
              (std::vector<std::string>{"QFReqArtifactState", "QFReqGoodsState", "QFReqArtifactState"}));

    DeedWatch deeds;
    Ask<QFReqArtifactLevelup>(BattleReduce);
    EXPECT_EQ(stat.BPPlusTime, 1188);
    Script("QFReqArtifactLevelup", R"({"artifact_level_up_info": {"artifact_id": 11, "artifact_level": 10}})");
    Ask<QFReqArtifactLevelup>(BattleReduce);
    EXPECT_EQ(deeds.Take(), DeedWatch::Deeds{DeedWatch::Purpose::MAX_ARTIFACT_COUNT}) << "For the highest level only";
}

TEST_F(ArtifactTest, EnergyGrowsAsFastAsIsPromised) {
    ChangePlayer([](StandIn::Player& player) {
        player.artifacts = {{10, 10}};
        player.Grant({StandIn::ACTION_POINT, 1000});  // Full: the time counts from now.
        player.Spend({StandIn::ACTION_POINT, player.Amount(StandIn::ACTION_POINT)});
    });
    Time::SetWallClock(Time::WallClock() + 10 * UserStat::MyStat().EnergyPlusTime);
    Send<QFReqGoodsState>();
    EXPECT_EQ(UserStat::MyStat().Energy(), 10);
}

class ArtifactScreensTest : public HeroScreensTest {
protected:
    static void Raise(std::string_view name) {
        TapAndSettle(name);
        TapAndSettle("Button_Upgrade");
        TapAndSettle("BT01_Yes");
    }
};

TEST_F(ArtifactScreensTest, HonorPointsRaiseAnArtifactWhichHelpsAtOnce) {
    const UserStat& stat = UserStat::MyStat();
    const int32_t energy = stat.EnergyDefaultLimit(), honor = stat.HonorPoint();
    Game::PushSubGameState(Game::ARTIFACT_POPUP_STATE);
    Settle();
    const std::string battle = ScreenText();
    TapAndSettle("Growth");
    EXPECT_NE(ScreenText(), battle);
    const std::string name = ArtifactInfo::GetArtifactName(Artifact::ArtifactType::EnergyInc).value();
    Raise(name);
    EXPECT_THAT(ScreenText(), testing::HasSubstr("LV.1"));
    RunFor(1);
    TapAndSettle("BACK_CLICK");
    EXPECT_GT(stat.EnergyDefaultLimit(), energy);
    EXPECT_LT(stat.HonorPoint(), honor);
    EXPECT_EQ(TopPopup(), Game::ARTIFACT_INFO_POPUP_STATE);
    ExpectSameAfterLogin();
}

TEST_F(ArtifactScreensTest, AShortageIsNamedAndTheHighestLevelIsTheEnd) {
    Game::PushSubGameState(Game::ARTIFACT_POPUP_STATE);
    Settle();
    UserStat::MyStat().SetHonorPoint(499);
    TapAndSettle(ArtifactInfo::GetArtifactName(Artifact::ArtifactType::WaterUp).value());
    TapAndSettle("Button_Upgrade");
    EXPECT_THAT(ScreenText(), testing::HasSubstr("You need 1 more honor points."));
    TapAndSettle("OK");
    UserStat::MyStat().SetHonorPoint(500);
    TapAndSettle("Button_Upgrade");
    TapAndSettle("BT01_Yes");
    RunFor(1);
    TapAndSettle("BACK_CLICK");
    TapAndSettle("Button_Upgrade");
    EXPECT_EQ(ToastText(), "It has reached its highest level.");
    EXPECT_FALSE(IsSeen("Button_Upgrade/Currency"));
    TapAndSettle("Close_Button");
    EXPECT_THAT(ScreenText(), testing::HasSubstr("MAX"));
}

}  // namespace
}  // namespace gh
