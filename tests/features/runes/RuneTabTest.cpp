#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemScrollList.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RuneInfoPopupState.h"
#include "features/runes/screens/RuneSpaceOpenPopupState.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::UnorderedElementsAre;

class RuneTabTest : public HeroScreensTest {
protected:
    static auto RuneOf(int64_t id) { return RuneManager::GetRune(id, kAnyOwner); }
    static RuneTabPanel& Tab() { return *ShownSubTab<RuneTabPanel>(); }

    static void OpenTab(int64_t heroId) {
        OpenHall(heroId);
        TapAndSettle("01Left_SubTab/11");
    }
    static void TapRune(int64_t id) {
        Tab().GetItemList()->TapIcon(RuneOf(id).get());
        Settle();
    }
    static std::vector<int64_t> Listed() { return IdsOf(Tab().GetItemList()->GetItemList()->things); }
};

TEST_F(RuneTabTest, FillsBothSpacesThenReplacesTheFirstRune) {
    OpenTab(108);
    for (const int64_t id : {3005, 3013}) {
        TapRune(id);
        TapAndSettle("04Popup/Button01");
        EXPECT_TRUE(RuneOf(id)->IsMounted()) << id;
        RunFor(2);  // The effect.
    }
    EXPECT_EQ(Hero(108)->RuneSpaces().GetEquipRundIds(), (std::vector<int64_t>{3005, 3013}));
    EXPECT_THAT(Listed(), Not(Contains(3005)));

    TapRune(3014);
    TapAndSettle("04Popup/Button01");
    TapAndSettle("Cancel");
    TapAndSettle("04Popup/Button01");
    TapAndSettle("OK");
    RunFor(2);
    EXPECT_FALSE(RuneOf(3005));

    TapAndSettle("01RuneStone/1");
    EXPECT_THAT(Words("04Popup/01Name"), HasSubstr("(in use)"));
    TapAndSettle("04Popup/Lock_Button_On");
    EXPECT_TRUE(RuneOf(3014)->isLock);
    TapRune(3010);
    TapAndSettle("04Popup/Button01");
    EXPECT_EQ(ToastText(), "The rune that it would replace is locked.");

    TapAndSettle("01RuneStone/2");
    const int32_t gold = UserStat::MyStat().Gold(), price = RuneOf(3013)->unMountPrice();
    TapAndSettle("04Popup/Button01");
    TapAndSettle("Yes");
    EXPECT_FALSE(RuneOf(3013)->IsMounted());
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - price);
    ExpectSameAfterLogin();
}

TEST_F(RuneTabTest, TakingOffNeedsGoldAndASlot) {
    ChangePlayer([](StandIn::Player& player) { player.slots.runes = 15; });
    EnterVillage();
    OpenTab(101);
    const auto takeOff = [] {
        TapAndSettle("04Popup/Button01");
        TapAndSettle("Yes");
        return ScreenText();
    };
    TapAndSettle("01RuneStone/1");
    EXPECT_THAT(takeOff(), HasSubstr("You have no free slot for it."));
    TapAndSettle("OK");
    UserStat::MyStat().SetGold(RuneOf(3001)->unMountPrice() - 1);
    EXPECT_THAT(takeOff(), HasSubstr("gold"));
    TapAndSettle("No");
    EXPECT_TRUE(RuneOf(3001)->IsMounted());
    EXPECT_EQ(Words("02Title/01Text_Num"), "(15/15)");

    TapAndSettle("01RuneStone/2");
    EXPECT_EQ(ToastText(), LocalizedText::Get("RuneTabPanel_CantUseRuneSpace"));
}

TEST_F(RuneTabTest, FiltersByBlessingsAndByCurses) {
    OpenTab(101);
    const auto all = Listed().size();
    TapAndSettle("03RuneFilter/Filter_Off/BT_Filter_Off");
    TapAndSettle("Critical damage");
    TapAndSettle("Debuff resistance");
    TapAndSettle("Show");
    EXPECT_THAT(Listed(), UnorderedElementsAre(3008, 3011, 3012, 3014));
    EXPECT_EQ(Words("02Title/01Text_Num"), Format("({0}/60)", all));
    EXPECT_EQ(Words("03RuneFilter/Filter_On/Text_EquipOption"), "By blessing");

    TapAndSettle("03RuneFilter/Filter_On/BT_Filter_On");
    TapAndSettle("Tab_Curse");
    TapAndSettle("Accuracy");
    TapAndSettle("Show");
    EXPECT_THAT(Listed(), ElementsAre(3011));
    TapAndSettle("BT_Filter_Quit");
    EXPECT_EQ(Listed().size(), all);

    RuneManager::RemoveRune(3011);
    TapAndSettle("03RuneFilter/Filter_Off/BT_Filter_Off");
    TapAndSettle("Show");
    EXPECT_EQ(ToastText(), "None of your loose runes has such an option.");
    TapAndSettle("Accuracy");
    TapAndSettle("Show");
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
}

TEST_F(RuneTabTest, SellsManyButNoLockedOnes) {
    OpenTab(101);
    TapAndSettle("01Left_SubTab/13");
    EXPECT_THAT(Listed(), Not(Contains(3004)));
    TapAndSettle("Button_Sell");
    EXPECT_EQ(ToastText(), "Choose the runes that you want to sell first.");
    const int32_t gold = UserStat::MyStat().Gold(), price = RuneOf(3005)->sellPrice() + RuneOf(3010)->sellPrice();
    TapRune(3005);
    TapRune(3010);
    EXPECT_THAT(Words("02Title/01Text"), HasSubstr("To be sold: 2 of"));
    TapAndSettle("Button_Sell");
    TapAndSettle("Confirm_Button");
    EXPECT_EQ(UserStat::MyStat().Gold(), gold + price);
    EXPECT_THAT(Listed(), Not(Contains(3005)));
    EXPECT_THAT(Words("02Title/01Text"), HasSubstr("To be sold: 0 of"));

    TapAndSettle("RuneFilter_Popup/Filter_Off/BT_Filter_Off");
    TapAndSettle("Accuracy");
    TapAndSettle("Show");
    TapAndSettle("Button_Cancel");
    EXPECT_TRUE(IsSeen("02Title"));
    EXPECT_THAT(Listed(), Contains(3004));
    ExpectSameAfterLogin();
}

TEST_F(RuneTabTest, ANewRuneCanBeLockedWhereItIsShown) {
    RuneInfoPopupState::OpenPopup(RuneOf(3013));
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("Blessing, level 3"));
    TapAndSettle("Lock_Button_On");
    EXPECT_TRUE(IsSeen("Lock_Button_Off"));
    EXPECT_TRUE(RuneOf(3013)->isLock);
    ExpectSameAfterLogin();
}

// --- The second space

TEST_F(RuneTabTest, SacrificesOpenTheSecondSpaceBitByBit) {
    ChangePlayer([](StandIn::Player& player) { player.parties[2].members = {129, 0, 0, 0, 0, 0, 0, 0, 0}; });
    EnterVillage();
    OpenTab(107);
    TapAndSettle("01RuneStone/2");
    EXPECT_THAT(ScreenText(), HasSubstr("Only blessed heroes count"));
    EXPECT_TRUE(UserDataManager::CurrentUserData()->isRuneSpaceOpenTuto());
    TapAndSettle("OK");
    auto& screen = Game::Popup<RuneSpaceOpenPopupState>();
    const auto chosen = [&screen] { return IdsOf(screen.Chosen()); };
    const auto tapHero = [](int64_t id) {
        Shown("Popup_List/04UnitList").Get<UnitScrollList>("").TapIcon(Hero(id).get());
        Settle();
    };
    TapAndSettle("Btn_Ok");
    EXPECT_EQ(ToastText(), "Choose who is to be sacrificed first.");

    // 129 is the lesser of two, 139 wears an armour, and 123 a card.
    TapAndSettle("Btn_Auto");
    EXPECT_THAT(chosen(), UnorderedElementsAre(129, 130));
    tapHero(139);
    EXPECT_THAT(ScreenText(), HasSubstr("all that it wears is lost"));
    TapAndSettle("OK");
    EXPECT_THAT(chosen(), UnorderedElementsAre(129, 139));
    TapAndSettle("Btn_Ok");
    TapAndSettle("BT01_Yes");
    Settle();
    EXPECT_FALSE(Hero(129) || Hero(139));
    EXPECT_EQ(Words("02Text/Text_num"), "2/3");
    TapAndSettle("Close_Button");
    EXPECT_EQ(Words("Conditions/01Text_Num"), "(2/3)");

    TapAndSettle("01RuneStone/2");
    TapAndSettle("Btn_Auto");
    EXPECT_EQ(ToastText(), "The others wear something. Choose them yourself.");
    tapHero(123);
    TapAndSettle("OK");
    TapAndSettle("Btn_Ok");
    TapAndSettle("BT01_Yes");
    EXPECT_THAT(ScreenText(), HasSubstr("The second rune space is open!"));
    TapAndSettle("OK");
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
    EXPECT_FALSE(IsSeen("01RuneStone/2/Locked"));
    ExpectSameAfterLogin();
}

TEST_F(RuneTabTest, AHerosPageTellsWhomItCanOpenASpaceFor) {
    OpenHall(123);
    TapAndSettle("Rune_Button");
    const auto listed = [] {
        std::vector<int32_t> kinds;
        for (const auto& hero : Shown("Popup_RuneMatching/04UnitList").Get<UnitScrollList>("").GetUnitList()->things)
            kinds.push_back(hero->rsc_id);
        return kinds;
    };
    EXPECT_THAT(listed(), UnorderedElementsAre(10010, 10090));
    TapAndSettle("addMyUnitButton");
    EXPECT_THAT(listed(), Contains(10010));
    EXPECT_TRUE(UserDataManager::CurrentUserData()->isRuneFilterMyUnit());
    TapAndSettle("closeButton");
    EXPECT_FALSE(IsSeen("Popup_RuneMatching"));
}

}  // namespace
}  // namespace gh
