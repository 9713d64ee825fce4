#include <gmock/gmock.h>

#include "engine/words/TextView.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/screens/AnalysisUnitPopup.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemScrollList.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::AllOf, testing::HasSubstr, testing::Not, testing::StartsWith;

class ItemMiniPopupTest : public HeroScreensTest {
protected:
    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static auto JewelOf(int64_t id) { return JewelManager::GetJewel(id, kAnyOwner); }
    static HeroManageTabPanel& Tab() { return dynamic_cast<HeroManageTabPanel&>(*Hall().CurrentTabPanel()); }

    static void OpenTab(int64_t heroId) {
        OpenHall(heroId);
        TapAndSettle("01Left_SubTab/03");
    }
    static void TapPiece(int64_t id) {
        Tab().GetItemList()->TapIcon(PieceOf(id).get());
        Settle();
    }
    static std::string Button(std::string_view name) {
        const std::string path = "05Popup/" + std::string(name);
        return IsSeen(path) ? Words(path + "/Text") : "";
    }
};

TEST_F(ItemMiniPopupTest, PutsAPieceOnAtOnceOrOverAnother) {
    OpenTab(101);
    TapPiece(1004);
    EXPECT_EQ(Words("05Popup/01Name"), "Copper Sword ");
    TapAndSettle("05Popup/Button01");
    EXPECT_THAT(ScreenText(), HasSubstr("It is lost, with the jewels in it."));
    TapAndSettle("Cancel");
    EXPECT_EQ(Hero(101)->equiped_weapon, PieceOf(1001));
    TapAndSettle("05Popup/Button01");
    TapAndSettle("OK");
    EXPECT_EQ(Hero(101)->equiped_weapon, PieceOf(1004));
    EXPECT_FALSE(PieceOf(1001));
    RunFor(2);

    TapPiece(1011);
    TapAndSettle("05Popup/Button01");
    EXPECT_EQ(Hero(101)->equiped_armor, PieceOf(1011));
    RunFor(2);
    ExpectSameAfterLogin();
}

TEST_F(ItemMiniPopupTest, WhateverAsksThePlayerIsReadInFront) {
    const auto front = [] { return TextView::Read().front.back().words; };
    OpenTab(101);
    TapPiece(1004);
    EXPECT_THAT(front(), StartsWith("Copper Sword, 2 stars  [1 X]\n"));
    TapAndSettle("Set a jewel");
    EXPECT_THAT(front(),
                AllOf(HasSubstr("Marquise Ruby, Lv.6]"), HasSubstr(" Put on (not now)]"), Not(HasSubstr("X]"))));
}

TEST_F(ItemMiniPopupTest, TakesAPieceOffForGold) {
    OpenTab(101);
    TapAndSettle("01Equipment/1");
    const int32_t price = PieceOf(1001)->unMountCost(), gold = UserStat::MyStat().Gold();
    UserStat::MyStat().SetGold(price - 1);
    TapAndSettle("04Popup/Button01");
    TapAndSettle("Yes");
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough gold."));
    TapAndSettle("Cancel_Button");
    UserStat::MyStat().SetGold(gold);
    TapAndSettle("04Popup/Button01");
    TapAndSettle("Yes");
    EXPECT_FALSE(Hero(101)->equiped_weapon);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - price);
    RunFor(2);
    ExpectSameAfterLogin();
}

TEST_F(ItemMiniPopupTest, TellsWhyAButtonIsClosed) {
    OpenTab(101);
    const struct {
        std::shared_ptr<QFElementSO> item;
        std::string_view button, reason;
    } cases[] = {
        {PieceOf(1024), "05Popup/Button02", "It cannot become stronger."},
        {PieceOf(1025), "05Popup/Button02", "It cannot transcend any further."},
        {PieceOf(1026), "05Popup/Button03", "It is locked. Unlock it before you sell it."},
        {JewelOf(2046), "05Popup/Button03", "Combined jewels cannot be sold."},
        {JewelOf(2047), "05Popup/Button03", "Legendary jewels cannot be sold."},
    };
    for (const auto& c : cases) {
        Tab().itemMiniPopup->ShowPopup(Tab(), c.item, nullptr, {});
        TapAndSettle(c.button);
        EXPECT_EQ(ToastText(), c.reason);
    }

    TapPiece(1010);
    TapAndSettle("05Popup/Button03");
    EXPECT_THAT(ToastText(), HasSubstr("It is locked."));
    TapAndSettle("05Popup/Setting_Button");
    TapAndSettle("05Popup/SettingBT_Group/Unlock_Btn");
    EXPECT_FALSE(PieceOf(1010)->isLock);
    EXPECT_TRUE(IsSeen("05Popup/SettingBT_Group/Lock_Btn"));

    // The settings stay open for the next piece.
    TapPiece(1003);
    EXPECT_TRUE(IsSeen("05Popup/SettingBT_Group"));
    EXPECT_FALSE(IsSeen("05Popup/SettingBT_Group/Effective_Btn"));
    EXPECT_FALSE(IsSeen("05Popup/jewelryGroup"));
    ExpectSameAfterLogin();
}

TEST_F(ItemMiniPopupTest, ComparesAPieceAndLeavesTheHeroAsItWas) {
    OpenTab(101);
    const auto hero = Hero(101);
    const auto before = StatSheet::TotalsOf(*hero);
    TapPiece(1010);
    TapAndSettle("05Popup/Setting_Button");
    TapAndSettle("05Popup/SettingBT_Group/AnalysisEquip_Btn");
    EXPECT_TRUE(IsSeen("05Popup/Analysis"));
    EXPECT_THAT(Words("Stats/00DefaultInfo/00ATK_Margin"), HasSubstr("(+"));
    EXPECT_EQ(Words("Stats/00DefaultInfo/03Speed_Margin"), "");
    TapAndSettle("05Popup/Analysis/closeButton");
    EXPECT_FALSE(IsSeen("05Popup/Analysis"));

    // Into an open magic socket, and in place of another jewel.
    const auto weapon = hero->equiped_weapon;
    const auto held = weapon->GetJewel(0);
    weapon->jewel_socket.push_back({Jewel::JEWEL_SHAPE::RAINBOW, nullptr});
    for (const int64_t jewel : {2006, 2005}) {
        EXPECT_NE(AnalysisUnitPopup::StatsWith(*hero, Equipment::EQUIPMENT_TYPE::WEAPON, JewelOf(jewel)), before);
        EXPECT_FALSE(JewelOf(jewel)->IsMounted());
    }
    EXPECT_EQ(weapon->GetJewel(0), held);
    EXPECT_EQ(weapon->GetSocketShape(1), Jewel::JEWEL_SHAPE::RAINBOW);
    weapon->jewel_socket.pop_back();
    EXPECT_EQ(StatSheet::TotalsOf(*hero), before);
    EXPECT_EQ(hero->equiped_weapon, weapon);
    EXPECT_FALSE(PieceOf(1010)->IsMounted());
    ExpectSameAfterLogin();
}

TEST_F(ItemMiniPopupTest, OffersWhatAJewelCanDo) {
    using Words3 = std::vector<std::string>;
    const struct {
        const char* what;
        int32_t level;
        int64_t target;
        bool isLegend, isRainbow;
        Words3 buttons;
    } cases[] = {
        {"growing", 1, 1005, false, false, {"Put on", "Power up", "Sell"}},
        {"growing, without a place", 1, 0, false, false, {"", "Power up", "Sell"}},
        {"grown", 99, 1005, false, false, {"Put on", "Combine", "Alchemy"}},
        {"grown, without a place", 99, 0, true, false, {"Combine", "Alchemy", "Sell"}},
        {"rainbow", 1, 0, false, true, {"", "", "Sell"}},
    };
    OpenTab(101);
    int64_t id = 70;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const auto jewel = std::make_shared<QFJewelInstance>();
        jewel->id = ++id;
        jewel->rsc_id = c.isRainbow ? 606 : 101;
        jewel->powerup_lv = c.level;
        jewel->extend_skill_group_id = c.isLegend ? 1 : 0;
        Tab().itemMiniPopup->ShowPopup(Tab(), jewel, c.target ? PieceOf(c.target) : nullptr, {});
        EXPECT_EQ((Words3{Button("Button01"), Button("Button02"), Button("Button03")}), c.buttons);
    }
}

TEST_F(ItemMiniPopupTest, SetsJewelsInAndTakesThemOut) {
    OpenTab(101);
    const auto sword = PieceOf(1001);
    const auto put = [&](int64_t jewel) {
        Tab().equipedMiniPopup->ShowPopup(Tab(), sword, nullptr, {});
        Tab().itemMiniPopup->ShowPopup(Tab(), JewelOf(jewel), sword, {});
        Settle();
        if (!Button("Button01").empty()) TapAndSettle("05Popup/Button01");
    };
    put(2006);  // Of another shape.
    EXPECT_FALSE(JewelOf(2006)->IsMounted());

    // A socket's jewel shows in the other popup.
    Tab().itemMiniPopup->HidePopup();
    TapAndSettle("01Equipment/1");
    TapAndSettle("04Popup/jewelryGroup/jewelry01/BT_Frame");
    EXPECT_EQ(Tab().itemMiniPopup->GetItem(), JewelOf(2001));
    const int32_t gold = UserStat::MyStat().Gold(), price = JewelOf(2001)->unmountPrice();
    TapAndSettle("05Popup/Button01");
    TapAndSettle("Yes");
    EXPECT_FALSE(sword->GetJewel(0));
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - price);
    RunFor(2);

    put(2003);
    EXPECT_EQ(sword->GetJewel(0), JewelOf(2003));
    RunFor(2);
    put(2005);
    EXPECT_THAT(ScreenText(), HasSubstr("The jewel comes out for"));
    TapAndSettle("Yes");
    EXPECT_EQ(sword->GetJewel(0), JewelOf(2005));
    EXPECT_FALSE(JewelOf(2003)->IsMounted());
    RunFor(2);
    ExpectSameAfterLogin();
}

TEST_F(ItemMiniPopupTest, LooksAtTheOwnGearBeforeItUndressesAnotherHero) {
    OpenTab(101);
    PieceOf(1001)->isLock = true;
    const auto sword = PieceOf(1004);
    Hero(103)->SetEquipment(sword, true);
    Tab().itemMiniPopup->ShowPopup(Tab(), sword, nullptr, {});
    Settle();
    EXPECT_EQ(Button("Button02"), "Put on");
    EXPECT_TRUE(IsSeen("05Popup/HeroFrame"));
    TapAndSettle("05Popup/Button02");
    EXPECT_EQ(ToastText(), "What the hero wears there is locked. Unlock it first.");
}

}  // namespace
}  // namespace gh
