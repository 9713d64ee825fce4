#include <gmock/gmock.h>

#include "features/growth/GrowthSubTab.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/growth/screens/UnitSealPopupState.h"
#include "player/UserStat.h"
#include "support/GrowthTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;
using enum QFGoodsType::Type;

class SealTest : public GrowthTest {};

// 112, 133 and 158 are of one kind. 158 has transcended twice.
TEST_F(SealTest, ASpareHeroTurnsIntoFragments) {
    const struct {
        int64_t hero;
        std::string_view button;
        int32_t crystals, diamonds, fragments;
    } cases[] = {{158, "Seal_Button_L", 150, 0, 45}, {133, "Seal_Button_R", 0, 5, 15}};
    for (const auto& given : cases) {
        SCOPED_TRACE(given.hero);
        UserStat& player = UserStat::MyStat();
        const int32_t crystals = player.Crystal(), diamonds = player.Diamond();
        const int32_t fragments = player.GetFragment(UNIT_TICKET_FRAGMENT, 70110);
        OpenTab(GrowthSubTab::kSeal);
        TapHeroes({given.hero});
        EXPECT_EQ(Words("04Result/Fragments/Amount"), Format("x{0}", given.fragments));
        TapAndSettle(given.button);
        ASSERT_EQ(TopPopup(), UnitDestroyPopupState::kId);
        TapAndSettle("OK");
        ASSERT_EQ(TopPopup(), UnitSealPopupState::kId) << ScreenText();
        PressBackKey();
        RunFor(0.5);
        EXPECT_EQ(TopPopup(), UnitSealPopupState::kId) << "the key only skips";
        TapAndSettle("OK");
        EXPECT_EQ(player.Crystal(), crystals - given.crystals);
        EXPECT_EQ(player.Diamond(), diamonds - given.diamonds);
        EXPECT_EQ(player.GetFragment(UNIT_TICKET_FRAGMENT, 70110), fragments + given.fragments);
        EXPECT_FALSE(Hero(given.hero));
        PressBackKey();
        Settle();
    }
    ExpectSameAfterLogin();
}

TEST_F(SealTest, TheFragmentsAreToldInOneSum) {
    OpenTab(GrowthSubTab::kSeal);
    TapHeroes({133});
    Script("QFReqUnitSeal", R"({"original_unit_id": 133, "seal_goods_info": {"fragment_list": [
        {"fragment_type": 38, "fragment_rsc_id": 70110, "fragment_count": 15},
        {"fragment_type": 38, "fragment_rsc_id": 70110, "fragment_count": 30}]}})");
    TapAndSettle("Seal_Button_L");
    TapAndSettle("OK", 3);
    EXPECT_THAT(ScreenText(), HasSubstr("x45"));
}

TEST_F(SealTest, TheHallClosesWhenTheServerRefuses) {
    OpenTab(GrowthSubTab::kSeal);
    TapHeroes({133});
    server.FailNext("QFReqUnitSeal", 2291);
    TapAndSettle("Seal_Button_L");
    TapAndSettle("OK");
    if (ErrorDialogText()) ConfirmErrorDialog();
    Settle();
    EXPECT_FALSE(Hall().IsOpen() || Hall().callbackAction || GameUI::IsLockedInput());
    EXPECT_TRUE(Hero(133));
}

TEST_F(SealTest, ARefusalSaysWhy) {
    Begin([](StandIn::Player& player) {
        player.purse["diamond"] = 4;
        player.purse["crystal_free"] = 49, player.purse["crystal_cash"] = 0;
    });
    OpenTab(GrowthSubTab::kSeal);
    TapAndSettle("Seal_Button_L");
    EXPECT_THAT(ToastText(), HasSubstr("Choose the hero"));
    TapAndSettle("05Slot_Number/Tab_ON");  // Otherwise only those who may be sealed are listed.
    TapHeroes({157});
    EXPECT_THAT(ToastText(), HasSubstr("level 30")) << "the only one of its kind";
    EXPECT_TRUE(Entry(157).bBlind);
    TapHeroes({133});
    TapAndSettle("Seal_Button_R");
    EXPECT_THAT(ToastText(), HasSubstr("diamonds"));
    TapAndSettle("Seal_Button_L");
    EXPECT_THAT(ScreenText(), HasSubstr("crystals"));
    TapAndSettle("No");
    EXPECT_TRUE(Hero(133));
}

}  // namespace
}  // namespace gh
