#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "features/items/ItemScrollList.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class RunePowerUpTest : public HeroScreensTest {
protected:
    static constexpr std::string_view kWork = "07CombineAlchemy_Button";

    static auto RuneOf(int64_t id) { return RuneManager::GetRune(id, kAnyOwner); }
    static RunePowerUpPopupState& Screen() { return Game::Popup<RunePowerUpPopupState>(); }

    static void Open(int64_t target) {
        RunePowerUpPopupState::OnOpen(target);
        Settle();
    }
    static void TapRune(int64_t id) {
        Shown("ItemList/01ItemList").Get<ItemScrollList>("").TapIcon(RuneOf(id).get());
        Settle();
    }
    static std::vector<int64_t> Listed() {
        return IdsOf(Shown("ItemList/01ItemList").Get<ItemScrollList>("").GetItemList()->things);
    }
    static void ShowRunesFirst(bool on) { UserDataManager::CurrentUserData()->isRuneOptionInfo.Set(on); }
    static std::string ToastOn(std::string_view button) {
        TapAndSettle(button);
        return ToastText();
    }
};

TEST_F(RunePowerUpTest, TellsWhatTheChosenRunesBringAndFeedsThem) {
    ShowRunesFirst(false);
    Open(0);
    EXPECT_EQ(ToastOn(kWork), "Choose the rune that is to grow first.");
    EXPECT_THAT(Listed(), Contains(3004)) << "A locked rune may grow";
    EXPECT_THAT(Listed(), Not(Contains(3001)));
    EXPECT_THAT(Listed(), Not(Contains(3015)));
    TapRune(3007);
    EXPECT_THAT(Listed(), Not(Contains(3004)));
    EXPECT_EQ(ToastOn(kWork), "Choose the runes that it is to use up.");
    EXPECT_EQ(Words("01Text_Lv"), "Lv.2");
    EXPECT_EQ(Words("EXP_TextNum"), "0.0%");

    // From 300 on, level 3 begins at 600 and level 4 at 1000.
    TapRune(3005);
    EXPECT_EQ(Words("EXP_TextNum"), "33.3%");
    TapRune(3012);
    EXPECT_EQ(Words("01Text_Lv"), "Lv.3");
    EXPECT_EQ(Words("EXP_TextNum"), "50.0%");
    EXPECT_EQ(Words("01Text_Tip"), "Next level: 24% that its blessing or curse rises, if it still can");
    EXPECT_EQ(Words("02Text_Bonus"), "And 50.0% to become rarer");
    TapRune(3013);
    EXPECT_EQ(Words("01Text_Lv"), "Lv.4");
    EXPECT_EQ(Words("09B_PowerUpStoneGroup/Text"), "x7");
    TapAndSettle("09B_PowerUpStoneGroup/ToggleBtn");
    EXPECT_EQ(Words("01Text_Tip"), "Next level: 24% +24% that its blessing or curse rises, if it still can");

    TapAndSettle("02Material/1");
    EXPECT_EQ(Screen().Plan().MaterialIds(), (std::vector<int64_t>{3012, 3013}));
    const auto rune = RuneOf(3007);
    const int32_t gold = UserStat::MyStat().Gold(), stones = UserStat::MyStat().BlessedEquipPowerupStone();
    const int32_t cost = Screen().Plan().GetCost();
    EXPECT_EQ(cost, 13300);
    TapAndSettle(kWork);
    EXPECT_THAT(ScreenText(), HasSubstr("legendary"));
    TapAndSettle("Yes");
    PressBackKey();
    EXPECT_EQ(TopPopup(), RunePowerUpPopupState::kId) << "It can't be left now";
    RunFor(8);
    EXPECT_EQ(rune->powerup_lv, 4);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - cost);
    EXPECT_EQ(UserStat::MyStat().BlessedEquipPowerupStone(), stones - 7);
    TapAndSettle("Button_Ok");
    EXPECT_EQ(Screen().Plan().target, rune);
    EXPECT_EQ(Words("01Text_Lv"), "Lv.4");
    EXPECT_THAT(Listed(), Not(Contains(3012)));
    TapAndSettle("02Cancel_Button");
    EXPECT_NE(TopPopup(), RunePowerUpPopupState::kId);
    ExpectSameAfterLogin();
}

TEST_F(RunePowerUpTest, WarnsThatOnlyTheCurseOfAFullyBlessedRuneRises) {
    ShowRunesFirst(false);
    Open(3003);
    for (const int64_t id : {3012, 3013}) TapRune(id);
    TapAndSettle("09B_PowerUpStoneGroup/ToggleBtn");
    EXPECT_EQ(Words("01Text_Tip"), "Its blessing is full. Next level: 48% that its curse gets worse");
}

TEST_F(RunePowerUpTest, ShowsEachRuneBeforeItIsTaken) {
    ShowRunesFirst(true);
    Open(3014);
    TapRune(3013);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("level 2: Health +9%."), HasSubstr("level 3: Health +12%.")));
    TapAndSettle("RuneEffect3/Touch");
    EXPECT_THAT(ScreenText(), HasSubstr("Curse"));
    TapAndSettle("Button_Close");
    EXPECT_TRUE(Screen().Plan().materials.empty());
    TapRune(3013);
    TapAndSettle("Button_Select");
    EXPECT_EQ(Screen().Plan().MaterialIds(), std::vector<int64_t>{3013});
    TapAndSettle("02Material/0");
    TapAndSettle("Button_Select");
    EXPECT_FALSE(Screen().Plan().target);
    EXPECT_TRUE(Screen().Plan().materials.empty());

    TapRune(3014);
    PressBackKey();
    EXPECT_EQ(TopPopup(), RunePowerUpPopupState::kId) << "The back key closes the quick look first";
    PressBackKey();
    EXPECT_NE(TopPopup(), RunePowerUpPopupState::kId);
}

TEST_F(RunePowerUpTest, RefusesWhatIsTooMuchOrTooDear) {
    ShowRunesFirst(false);
    Open(3015);
    EXPECT_TRUE(Listed().empty());
    EXPECT_EQ(ToastOn(kWork), "This rune has reached its highest level.");
    TapAndSettle("02Material/0");
    TapRune(3014);
    for (const int64_t id : {3005, 3006, 3007, 3008, 3009}) TapRune(id);
    EXPECT_TRUE(Screen().Plan().IsMaxExpByMaterial());
    EXPECT_EQ(Words("01Text_Lv"), "Lv.5");
    TapRune(3010);
    EXPECT_EQ(ToastText(), "These runes are enough for the highest level.");

    UserStat::MyStat().SetBlessedEquipPowerupStone(1);
    TapAndSettle("09B_PowerUpStoneGroup/ToggleBtn");
    EXPECT_EQ(ToastOn(kWork), "You have too few blessed stones.");
    TapAndSettle("09B_PowerUpStoneGroup/ToggleBtn");
    UserStat::MyStat().SetGold(10);
    TapAndSettle(kWork);
    TapAndSettle("Yes");
    EXPECT_EQ(TopPopup(), ShopUIPopupState::kId);
    PressBackKey();
    EXPECT_EQ(Screen().Plan().materials.size(), 5);
}

}  // namespace
}  // namespace gh
