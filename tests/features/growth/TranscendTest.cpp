#include <gmock/gmock.h>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/growth/GrowthSubTab.h"
#include "features/growth/Transcendence.h"
#include "features/growth/requests/QFReqUnitBreakout.h"
#include "features/growth/screens/EvolutionUIPopupState.h"
#include "features/growth/screens/TranscendPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"
#include "standin/player/Blocks.h"
#include "support/GrowthTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

// 133 is a blessed twin of 112, who has no free slot left; 158 has transcended twice.
class TranscendTest : public GrowthTest {
protected:
    struct Steps {
        int32_t breakouts = 0, bless = 0, active = 0;
    };
    static void Set(int64_t id, const Steps& steps) {
        Hero(id)->SetBreakout_Cnt(steps.breakouts);
        Hero(id)->SetBless_Cnt(steps.bless);
        Hero(id)->SetBless_Active_Cnt(steps.active);
    }
};

TEST_F(TranscendTest, AMaterialPassesOnAllItsStepsAndOneMore) {
    const struct {
        Steps target, material, result;
        int32_t cost;
        bool levels, blessings, stats, isOver;
    } cases[] = {
        {{3}, {}, {4}, 400000, true, false, false, false},
        {{1}, {3}, {5}, 900000, true, false, false, false},  // Paid from the steps of the material on.
        {{4, 1}, {2}, {5, 1, 1}, 500000 + 150000, true, false, true, true},
        {{5, 2, 2}, {0, 1}, {5, 3, 3}, 450000, false, true, true, false},
        {{5, 1}, {}, {5, 1, 1}, 150000, false, false, true, false},
        {{0, 0}, {0, 1}, {1, 1}, 100000, true, true, false, false},
    };
    for (const auto& given : cases) {
        Set(133, given.target);
        Set(158, given.material);
        const auto step = Transcendence::Of(Hero(133), Hero(158));
        EXPECT_EQ(step.result->Breakout_Cnt(), given.result.breakouts);
        EXPECT_EQ(step.result->Bless_Cnt(), given.result.bless);
        EXPECT_EQ(step.result->Bless_Active_Cnt(), given.result.active);
        EXPECT_EQ(step.cost, given.cost);
        EXPECT_EQ(step.AddsLevels(), given.levels);
        EXPECT_EQ(step.AddsBlessings(), given.blessings);
        EXPECT_EQ(step.AddsStats(), given.stats);
        EXPECT_EQ(step.isOverTranscend, given.isOver);
    }
}

TEST_F(TranscendTest, WhatItForetellsIsWhatHappens) {
    Begin([](StandIn::Player& player) { player.heroes.At(133).weapon = 1005; });
    OpenTab(GrowthSubTab::kTranscend);
    TapHeroes({107});
    EXPECT_THAT(Words("Material_Button/Text"), HasSubstr("No hero fits")) << "107 has no twin";
    TapHeroes({107, 112});
    EXPECT_EQ(Words("Changes/01ATT/Next"), "-");
    EXPECT_TRUE(Entry(158).bBlind) << "without a blessing it brings no slot";
    TapHeroes({133});
    const auto step = Transcendence::Of(Hero(112), Hero(133));
    const std::string attack = Words("Changes/01ATT/Next"), speed = Words("Changes/04Speed/Next");
    const int32_t gold = UserStat::MyStat().Gold();

    TapAndSettle("Transcend_Button");
    EXPECT_FALSE(IsSeen("02Info/LevelAdd"));
    EXPECT_TRUE(IsSeen("02Info/BlessAdd") && IsSeen("02Info/UpgradeInfo"));
    TapAndSettle("BT02_YES");
    ASSERT_EQ(TopPopup(), UnitDestroyPopupState::kId) << "it wears a weapon";
    TapAndSettle("OK");
    ASSERT_EQ(TopPopup(), EvolutionUIPopupState::kId);
    PressBackKey();
    Settle();
    EXPECT_EQ(TopPopup(), UnitdetailinfoState::kId);
    EXPECT_EQ(Words("03Transcend/Text"), "Slots for transcending +1\nAll basic abilities have risen");
    const QFUnitInstance& hero = *Hero(112);
    EXPECT_EQ(hero.Bless_Active_Cnt(), step.result->Bless_Active_Cnt());
    EXPECT_EQ(Format("{0:N0}", hero.ability.baseAbility.ATK_UI()), attack);
    EXPECT_EQ(Format("{0}", hero.ability.baseAbility.ATB_SPEED()), speed);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - step.cost);
    EXPECT_FALSE(Hero(133));
    ExpectSameAfterLogin();
}

// Players have such heroes: summoned with a blessing that was awake from the start.
TEST_F(TranscendTest, WhoseBlessingIsAwakeBeforeAllStepsKeepsIt) {
    Begin([](StandIn::Player& player) { player.heroes.At(133).bless_active = 1; });
    const int32_t attack = Hero(133)->ability.baseAbility.ATK();
    EXPECT_EQ(Transcendence::Of(Hero(133), Hero(158)).result->ability.baseAbility.ATK(), attack);
    Send<QFReqUnitBreakout>(133, 158);
    EXPECT_EQ(Hero(133)->ability.baseAbility.ATK(), attack);
    ExpectSameAfterLogin();
}

TEST_F(TranscendTest, WhatAReplyLeavesOutStaysAsItIs) {
    Set(133, {3, 2, 1});
    auto reply = JSONObject::Parse(R"({"original_unit_id": 133, "material_unit_id": 158,
                                       "breakout_unit": {"breakout_cnt": 4}, "user_goods_resource_state": []})");
    server.WithPlayer([&](StandIn::Player& player) { reply.AddField("user_goods_state", GoodsStateBlock(player)); });
    QFNetResult result(std::make_unique<JSONObject>());
    QFReqUnitBreakout().ReceivePacket(reply, result);
    EXPECT_EQ(Hero(133)->Breakout_Cnt(), 4);
    EXPECT_EQ(Hero(133)->Bless_Cnt(), 2);
    EXPECT_EQ(Hero(133)->Bless_Active_Cnt(), 1);
    EXPECT_FALSE(Hero(158));
}

TEST_F(TranscendTest, AsksBeforeStepsAreLost) {
    Begin([](StandIn::Player& player) {
        player.heroes.At(133).breakouts = 4;
        player.heroes.At(158).breakouts = 5;
    });
    OpenTab(GrowthSubTab::kTranscend);
    TapHeroes({133, 158});
    const int32_t level = Transcendence::Of(Hero(133), Hero(158)).result->max_lv;
    TapAndSettle("Transcend_Button");
    TapAndSettle("BT02_YES");
    EXPECT_THAT(ScreenText(), HasSubstr("The rest is lost"));
    TapAndSettle("No");
    EXPECT_TRUE(Hero(158));
    TapAndSettle("Transcend_Button");
    TapAndSettle("BT02_YES");
    TapAndSettle("Yes");
    EXPECT_FALSE(Hero(158));
    EXPECT_EQ(Hero(133)->TotalBreakOutAcitveCount(), 6);
    EXPECT_EQ(Hero(133)->max_lv, level);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
