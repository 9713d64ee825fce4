#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/RowTexts.h"
#include "engine/input/Finger.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/QFTicketManager.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/GameUIShop.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

class StoreHouseTest : public PlayerTest {
protected:
    StoreHouseTest(std::string_view player = "seasoned") : PlayerTest(player) {}

    static void Open() {
        FillRowTexts(Game::RSC(), "ENG");
        GameUI::OpenStoreHouseButton();
        RunFor(0.5);
    }
};

class FullStoreHouseTest : public StoreHouseTest {
protected:
    FullStoreHouseTest() : StoreHouseTest("full-slots") {}
};

TEST_F(StoreHouseTest, EachTabListsItsRowsAndItOpensOnTheLastOne) {
    Enter(Game::PLAY_STATE);
    Game::newCoreEquipCreate = true;
    Open();
    EXPECT_FALSE(Game::newCoreEquipCreate);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Worn Hero Scroll"), HasSubstr("Gilded Chest"), HasSubstr("Soul Jar"),
                                    HasSubstr("Shall we see who comes?")));
    Tap("Notice");
    EXPECT_THAT(ScreenText(), HasSubstr("Tap one to see what it brings"));
    Tap("Notice");
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Tap one to see what it brings")));

    Tap("Tap_03MagicCube");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("120/20"), HasSubstr("60/10"), Not(HasSubstr("Worn Hero Scroll"))));
    Tap("00CloseButton");
    Open();
    EXPECT_THAT(ScreenText(), HasSubstr("60/10"));
}

TEST_F(StoreHouseTest, ScrollsAreUsedOneByOneOrTogether) {
    Open();
    const int32_t chests = QFTicketManager::GetTicketCount(EQUIPMENT_TICKET, 2);
    ASSERT_GT(chests, 0);
    Tap("Gilded Chest");
    Tap("Popup02_Summon/03Button_Buy");
    RunRequests();
    EXPECT_EQ(TopPopup(), Game::EQUIP_GACHA_DISPLAY_POPUP_STATE);
    EXPECT_EQ(QFTicketManager::GetTicketCount(EQUIPMENT_TICKET, 2), chests - 1);
    ExpectSameAfterLogin();
}

TEST_F(StoreHouseTest, AScrollOfChoiceWaitsForAHero) {
    QFTicketManager::GetUnitTicketInfo(3)->summon_target_rsc_ids.push_back(99999);  // One without a row.
    Open();
    Tap("Scroll of Choice");
    Tap("Popup02_Summon/03Button_Buy");
    EXPECT_EQ(ToastText(), "Choose a hero for this scroll first.");
    Tap("06Button_Select");
    EXPECT_EQ(ToastText(), "Tap a hero first.");

    auto& heroes = *GameObject::FindInScenes("04UnitList")->GetComponent<UnitScrollList>();
    Finger::PressAt(Finger::PointOf(*heroes.FindUnitIconByUnitID(heroes.GetUnitAt(0)->id)));
    RunFor(0.9);
    Finger::Lift();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Level  1/30"), HasSubstr("3 stars"))) << "as it will come";
    RunFor(0.3);
    Tap("OK");
    const auto choose = [&](int index) {
        heroes.TapIconAt(index);
        Step(2);
        Tap("Choose");
        Tap("OK");
        RunRequests();
    };
    choose(0);
    const int32_t first = heroes.GetUnitAt(0)->rsc_id;
    EXPECT_THAT(QFTicketManager::GetUnitTicketInfo(3)->ticket_select_rsc_id, testing::ElementsAre(first));
    EXPECT_THAT(ScreenText(), HasSubstr("Heroes who have come: 0 of 5"));
    Tap("Change");
    choose(1);
    EXPECT_THAT(QFTicketManager::GetUnitTicketInfo(3)->ticket_select_rsc_id,
                testing::ElementsAre(heroes.GetUnitAt(1)->rsc_id));
    // From now on it costs crystals.
    const int32_t crystals = UserStat::MyStat().Crystal();
    UserStat::MyStat().SetCrystal(49);
    Tap("Change");
    choose(2);
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough crystals."));
    Tap("Cancel_Button");
    UserStat::MyStat().SetCrystal(crystals);
    EXPECT_THAT(QFTicketManager::GetUnitTicketInfo(3)->ticket_select_rsc_id,
                testing::ElementsAre(heroes.GetUnitAt(1)->rsc_id));
    Tap("Popup02_Summon/03Button_Buy");
    RunRequests();
    EXPECT_EQ(TopPopup(), Game::CLASS_UP_UI_POPUP_STATE);
    ExpectSameAfterLogin();
}

TEST_F(StoreHouseTest, TheCubeMakesEquipmentOfEnoughCores) {
    Open();
    Tap("Tap_03MagicCube");
    const int32_t gold = UserStat::MyStat().Gold();
    Tap("02GoodsList/Rows/0");
    RunRequests();
    EXPECT_EQ(UserStat::MyStat().CorePenta(), 100);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold);
    EXPECT_EQ(TopPopup(), Game::EQUIPMENT_PRODUCTION_DISPLAY_POPUP_STATE);
    ExpectSameAfterLogin();
    UserStat::MyStat().SetCoreHexa(9);
    Open();
    Tap("Tap_03MagicCube");
    Tap("02GoodsList/Rows/1");
    EXPECT_EQ(ToastText(), "You do not have enough cores.");
}

TEST_F(StoreHouseTest, EnoughFragmentsMakeTheirHeroOrScrollsThatAreUsedAtOnce) {
    Open();
    const int32_t heroes = UnitManager::UnitCount(UserStat::MyStat().Userid);
    Tap("Torn Hero Scroll");
    Tap("Use 3, Torn Hero Scroll x30");
    RunRequests();
    EXPECT_EQ(UserStat::MyStat().GetFragment(UNIT_TICKET_FRAGMENT, 1), 0);
    EXPECT_EQ(UnitManager::UnitCount(UserStat::MyStat().Userid), heroes + 3);
    Game::ClearSubGameState();
    EXPECT_TRUE(Game::newTicketList.empty()) << "the village would mark them";

    Open();
    Tap("Torn Hero Scroll");
    Tap("Popup02_Summon/03Button_Buy");
    EXPECT_EQ(ToastText(), "You do not have enough fragments.");
    Tap("Tap_02Fragment");
    Tap("Bloom Petal");
    Tap("Summon");
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough fragments."));
    Tap("OK");
    Tap("Close");
    Tap("Marlo's Fragment");
    Tap("Summon, Marlo's Fragment x50");
    RunRequests();
    EXPECT_EQ(UserStat::MyStat().GetFragment(UNIT_FRAGMENT, 1), 70);
    EXPECT_EQ(UnitManager::UnitCount(UserStat::MyStat().Userid), heroes + 4);
    EXPECT_EQ(TopPopup(), Game::FRAGMENT_SUMMON_DISPLAY_POPUP_STATE);
    ExpectSameAfterLogin();
}

TEST_F(StoreHouseTest, FragmentsPayForOneMoreHeroAsForTheFirst) {
    const auto fragments = [] { return UserStat::MyStat().GetFragment(UNIT_TICKET_FRAGMENT, 1); };
    const int32_t forThree = fragments();
    Open();
    Tap("Torn Hero Scroll");
    Tap("Popup02_Summon/03Button_Buy");
    RunRequests();
    PressBackKey();  // Cuts the reveal short.
    EXPECT_EQ(fragments(), forThree / 3 * 2);
    Tap("Button_SummonMore/Button_Ok");
    Tap("BT01_Yes");
    RunRequests();
    EXPECT_EQ(fragments(), forThree / 3);
    ExpectSameAfterLogin();
}

TEST_F(FullStoreHouseTest, OnlySoulsNeedNoRoom) {
    Open();
    Tap("Worn Hero Scroll");
    Tap("Popup02_Summon/03Button_Buy");
    Tap("Yes");
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
    EXPECT_TRUE(Game::IsStackedSubGameState(StoreHousePopupState::kId));
    Game::PopSubGameState(Game::HERO_PUB_UI_POPUP_STATE, true);
    Tap("Soul Jar");
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Use 1")));
    Tap("Popup02_Summon/03Button_Buy");
    RunRequests();
    EXPECT_EQ(QFTicketManager::GetTicketCount(ADVANCES_SOUL_TICKET, 1), 0);
}

}  // namespace
}  // namespace gh
