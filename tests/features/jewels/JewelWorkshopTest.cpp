/*
 * Plays the three pages of the jewel workshop: raising a jewel, combining an extra option and
 * alchemy. Each test opens its page, chooses a jewel and then its materials, and presses the same
 * work button. It checks the refusals first where something is missing, then the result once the
 * request and its effect are over. The tests end by comparing the player with the state after a
 * new login, so money that a test has changed by hand must match again by then.
 */
#include <gmock/gmock.h>

#include "features/items/ItemScrollList.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;

class JewelWorkshopTest : public HeroScreensTest {
protected:
    static constexpr std::string_view kWork = "03PowerUp_Button";

    static auto JewelOf(int64_t id) { return JewelManager::GetJewel(id, kAnyOwner); }
    static JewelManagePopupState& Workshop() { return Game::Popup<JewelManagePopupState>(); }

    static void Open(JewelManagePopupState::JEWEL_MANAGE_STATE page) {
        JewelManagePopupState::OnOpen(page, nullptr);
        Settle();
    }
    // The first jewel chosen is the one worked on, the next are its materials. Tapping a chosen
    // jewel takes it back, so calling this twice with the same ids undoes the choice.
    static void Choose(std::initializer_list<int64_t> ids) {
        for (const int64_t id : ids) {
            Shown("01JewelInfoBox/ItemList").Get<ItemScrollList>("").TapIcon(JewelOf(id).get());
            Step(2);
        }
    }
    // The answer has to arrive before the effect can start, and the page stays locked until the
    // effect is over.
    static void FinishWork() {
        RunRequests();
        RunFor(2);
    }
};

TEST_F(JewelWorkshopTest, RaisesAJewelOnceItHasThreeMaterials) {
    Open(JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP);
    TapAndSettle(kWork);
    EXPECT_EQ(ToastText(), "Choose the jewel that is to grow first.");
    // One jewel to raise and two materials, so one is missing. While they lie there, the batch
    // page is refused too.
    Choose({2018, 2019, 2020});
    TapAndSettle(kWork);
    EXPECT_EQ(ToastText(), "It takes three jewels of level 1: square or rainbow. Missing: 1");
    TapAndSettle("06PowerUp_Many_Button");
    EXPECT_THAT(ToastText(), HasSubstr("Take your jewel back first"));

    // The rainbow jewel takes the third place, which leaves none for 2021; it stays unused.
    Choose({2050, 2021});
    EXPECT_EQ(ToastText(), "Three materials are enough.");
    EXPECT_EQ(Words("Change/Text_After"), "Attack +16");
    const int32_t gold = UserStat::MyStat().Gold();
    // Tap() instead of TapAndSettle(), so that the effect is still running when the back key and
    // the cancel button are tried.
    Tap(kWork);
    RunRequests();
    PressBackKey();
    Tap("02Cancel_Button");
    EXPECT_EQ(TopPopup(), JewelManagePopupState::kId) << "It waits for the effect";
    EXPECT_TRUE(GameUI::TopShopButtonLock);
    FinishWork();

    EXPECT_EQ(JewelOf(2018)->powerup_lv, 2);
    EXPECT_FALSE(JewelOf(2019) || JewelOf(2050));
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 500);
    // The raised jewel stays in place as the next one to work on, so its old forecast of 16 is now
    // its present value.
    EXPECT_EQ(Words("Change/Text_Now"), "Attack +16");
    EXPECT_TRUE(Workshop().MaterialJewels().empty());
    EXPECT_FALSE(GameUI::TopShopButtonLock);
    TapAndSettle("02Cancel_Button");
    EXPECT_NE(TopPopup(), JewelManagePopupState::kId);
    ExpectSameAfterLogin();
}

TEST_F(JewelWorkshopTest, CombinesAnExtraOptionAndAsksBeforeItIsLost) {
    Open(JewelManagePopupState::JEWEL_MANAGE_STATE_COMBINE);
    Choose({2034, 2035, 2036, 2037});
    const int32_t crystals = UserStat::MyStat().Crystal();
    TapAndSettle(kWork);
    FinishWork();
    const EquipmentOption first = JewelOf(2034)->extra_option;
    EXPECT_TRUE(JewelOf(2034)->IsExistExtraOption());
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - 500);
    EXPECT_THAT(Words("ExpectInfo/Result/Text"), HasSubstr("+"));

    Choose({2038, 2039, 2040});
    // The jewel has an extra option by now, and combining again would replace it, hence the
    // question. Cancelling keeps both option and materials.
    TapAndSettle(kWork);
    TapAndSettle("Cancel");
    EXPECT_EQ(JewelOf(2034)->extra_option, first);
    // One below the price of 500.
    UserStat::MyStat().SetCrystal(499);
    TapAndSettle(kWork);
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough crystals."));
    TapAndSettle("Yes");
    EXPECT_EQ(TopPopup(), ShopUIPopupState::kId);
    PressBackKey();
    EXPECT_EQ(Workshop().MissingMaterials(), 0) << "The choice waits";
    // Puts back what is left after the one combination that was paid for, or the comparison after
    // the login would fail.
    UserStat::MyStat().SetCrystal(crystals - 500);
    ExpectSameAfterLogin();
}

TEST_F(JewelWorkshopTest, AFailedAlchemyRaisesTheNextChance) {
    Open(JewelManagePopupState::JEWEL_MANAGE_STATE_ALCHEMY);
    Choose({2034, 2035, 2036, 2037});
    // One below the price of 100.
    UserStat::MyStat().SetDiamond(99);
    TapAndSettle(kWork);
    EXPECT_EQ(ToastText(), "You do not have enough diamonds.");
    UserStat::MyStat().SetDiamond(800);
    Choose({2035, 2036, 2037});  // Back again.

    int32_t bonus = 0;
    for (const auto& materials :
         {std::array{2035, 2036, 2037}, std::array{2038, 2039, 2040}, std::array{2041, 2042, 2043}}) {
        for (const int64_t id : materials) Choose({id});
        // Read before the work, which may itself turn the jewel into a legend; one that already is
        // a legend brings up an extra question.
        const bool wasLegend = JewelOf(2034)->IsLegend();
        TapAndSettle(kWork);
        if (wasLegend) TapAndSettle("OK");
        FinishWork();
        const int32_t now = UserStat::MyStat().JewelAlchemyBonusRate();
        // The outcome is left to chance, so both are allowed: success sets the bonus back to 0,
        // failure adds 10 to the last one.
        EXPECT_THAT(now, testing::AnyOf(0, bonus + 10));
        EXPECT_EQ(Words("BonusText/Text_Num"), Format("+{0}%", now));
        bonus = now;
    }
    // Three tries at 100 each are paid for, whether they succeed or not.
    EXPECT_EQ(UserStat::MyStat().Diamond(), 500);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
