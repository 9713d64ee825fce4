#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitScrollList.h"
#include "features/packages/PackageInstance.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using testing::ElementsAre;

class CostumeScreensTest : public HeroScreensTest {
protected:
    static constexpr int32_t kLegend = 10009;

    static std::string CostumeName() { return Words("Text_CostumeName"); }

    static void OpenTab() {
        OpenHall(101);
        TapAndSettle("TopMenu04");
    }
    static void Choose(int32_t heroRscId) {
        const auto& heroes = Hall().UnitList()->GetUnitList()->things;
        Hall().UnitList()->TapIcon(std::ranges::find(heroes, heroRscId, &QFUnitInstance::rsc_id)->get());
        Settle();
    }
    static std::vector<std::string> TabButtons() {
        std::vector<std::string> names;
        for (const GameObject* button : Shown("01HeroCostume/Button").Children()) {
            if (button->ActiveSelf()) names.push_back(button->name);
        }
        return names;
    }
};

TEST_F(CostumeScreensTest, ThePopupPagesStopsAtBothEndsAndPutsACostumeOn) {
    OpenHall(101);
    EXPECT_TRUE(IsSeen("New_icon"));
    const int32_t attack = Hero(101)->ability.midEnvAbility.ATK_UI();
    TapAndSettle("Costume_Button");

    const struct {
        std::string_view arrow, figure, button;
        bool isFirst, isLast;
    } pages[] = {
        {"Arrow_Right", "2", "Locked", false, true},        {"Arrow_Left", "1", "Put on", false, false},
        {"Arrow_Left", "10001", "Being worn", true, false}, {"Arrow_Left", "10001", "Being worn", true, false},
        {"Arrow_Right", "1", "Put on", false, false},
    };
    for (const auto& page : pages) {
        TapAndSettle(page.arrow);
        EXPECT_THAT(Shown("HeroModel").Children(), ElementsAre(testing::Field(&GameObject::name, page.figure)));
        EXPECT_THAT(ScreenTexts(), testing::Contains(page.button));
        EXPECT_EQ(IsSeen("Arrow_Left/Arrow_Black"), page.isFirst);
        EXPECT_EQ(IsSeen("Arrow_Right/Arrow_Black"), page.isLast);
    }

    TapAndSettle("Put on");
    EXPECT_EQ(Hero(101)->CostumeId(), 6001);
    EXPECT_GT(Hero(101)->ability.midEnvAbility.ATK_UI(), attack);
    EXPECT_EQ(Words("Btn_Cancle/Text"), "Being worn");
    PressBackKey();
    EXPECT_FALSE(IsSeen("New_icon"));
    ExpectSameAfterLogin();
}

TEST_F(CostumeScreensTest, ThePopupLeadsToTheTabWhichAsksTheShop) {
    OpenHall(109);
    TapAndSettle("Costume_Button");
    TapAndSettle("Btn_Select");
    ASSERT_EQ(TopPopup(), HeroPubUIPopupState::kId);
    EXPECT_EQ(CostumeName(), "Midwinter Robe");

    UserStat::MyStat().SetCostumePoint(299);
    TapAndSettle("Button_CostumeCard");
    EXPECT_EQ(ToastText(), LocalizedText::Get("CostumeTapPanel_NotEnoughCostumePoint"));
    UserStat::MyStat().SetCostumePoint(300);
    TapAndSettle("Button_CostumeCard");
    EXPECT_EQ(TopPopup(), Game::SHOP_POPUP);
}

TEST_F(CostumeScreensTest, TheTabListsEachKindOnceAndThoseThePlayerLacksLast) {
    for (const int64_t id : {109, 162, 199, 217}) UnitManager::RemoveUnit(id);
    OpenTab();
    const std::vector<int64_t> ids = IdsOf(Hall().UnitList()->GetUnitList()->things);
    EXPECT_THAT(ids, ElementsAre(107, 112, 0));
    EXPECT_TRUE(Hall().UnitList()->FindUnitIconInfoAt(2)->bBlind);
    EXPECT_EQ(Words("Button_Disable/Text"), "Not for sale");

    Choose(kLegend);
    TapAndSettle("Button_CostumeCard");
    TapAndSettle("Buy it");
    EXPECT_EQ(TopPopup(), Game::SHOP_POPUP);
}

TEST_F(CostumeScreensTest, TheTabTakesACostumeOffAndKeepsALockedOne) {
    OpenTab();
    Choose(10001);
    EXPECT_EQ(CostumeName(), "Harvest Fair Coat") << "it begins with what is worn";
    TapAndSettle("Arrow_Right");
    TapAndSettle("Button_CostumeCard");
    EXPECT_EQ(ToastText(), LocalizedText::Get("CostumeTapPanel_NotCondition", "Old Hand"));

    TapAndSettle("Arrow_Left");
    TapAndSettle("Arrow_Left");
    TapAndSettle("Put on");
    EXPECT_EQ(Hero(112)->CostumeId(), 0);
    EXPECT_THAT(TabButtons(), ElementsAre("Button_Disable"));
    ExpectSameAfterLogin();
}

TEST_F(CostumeScreensTest, TheButtonsFollowASaleThatEndsWhileTheTabIsOpen) {
    UserStat::MyStat().packageDic[1500]->endTime = QFNetwork::EstimatedCurrentServerTime() + 8;
    OpenTab();
    Choose(kLegend);
    EXPECT_TRUE(IsSeen("Flag_EVENT"));
    EXPECT_THAT(TabButtons(), ElementsAre("Button_CostumeCard", "Button_Cash"));
    TapAndSettle("Button_Cash");
    EXPECT_EQ(TopPopup(), Game::PACKAGE_COSTUME_POPUP_STATE);
    PressBackKey();

    RunFor(9);
    EXPECT_FALSE(IsSeen("Flag_EVENT") || Hall().UnitList()->FindUnitIconInfoByUnitID(217)->bEvent);
    EXPECT_THAT(TabButtons(), ElementsAre("Button_CostumeCard"));
}

}  // namespace
}  // namespace gh
