#include <gmock/gmock.h>

#include "features/equipment/EquipBulkOption.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentAllSellPopupState.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/heroes/UnitScrollList.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

// The ways to be rid of a piece as soon as it is won, and of many at once.
class GivingUpGearTest : public HeroScreensTest {
protected:
    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static int32_t PieceCount() { return EquipmentManager::EquipmentCount(UserStat::MyStat().Userid); }
    static EquipBulkOption& SellOption() { return *UserDataManager::CurrentUserData()->equipAllSellOptionInfo; }

    std::function<void()> NoteClosing() {
        return [this] { ++closings_; };
    }
    int closings_ = 0;
};

TEST_F(GivingUpGearTest, ComparesAGainedPieceWithWhatAHeroWears) {
    UserDataManager::CurrentUserData()->FitUnitsSaveValue(true, true, true, true);
    EquipmentSellAndExtractionExpendPopupState::Open(PieceOf(1010), NoteClosing());
    Settle();
    auto& heroes = Shown("Popup_Hero/Heroes").Get<UnitScrollList>("");
    ASSERT_GT(heroes.Count(), 0);
    const auto hero = heroes.GetUnitAt(0);
    hero->SetEquipment(PieceOf(1007), true);
    heroes.TapIcon(hero.get());
    Settle();
    EXPECT_TRUE(IsSeen("Popup_equipment"));
    EXPECT_EQ(Words("Popup_equipment/00Title_Name"), "Steel Sword");
    TapAndSettle("Popup_equipment/Close_Button");
    EXPECT_FALSE(IsSeen("Popup_equipment"));

    PressBackKey();
    Settle();
    EXPECT_EQ(closings_, 0);
}

TEST_F(GivingUpGearTest, SellsOrExtractsAGainedPieceAndTellsItsOpener) {
    const int32_t gold = UserStat::MyStat().Gold();
    EquipmentSellAndExtractionExpendPopupState::Open(PieceOf(1023), NoteClosing());
    Settle();
    TapAndSettle("Sell_Button");
    TapAndSettle("Confirm_Button");
    EXPECT_FALSE(PieceOf(1023));
    EXPECT_GT(UserStat::MyStat().Gold(), gold);
    EXPECT_EQ(closings_, 1);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);

    EquipmentSellAndExtractionPopupState::Open(PieceOf(1016), NoteClosing());
    Settle();
    TapAndSettle("Extraction_Button");
    TapAndSettle("Confirm_Button");
    EXPECT_FALSE(PieceOf(1016));
    EXPECT_EQ(closings_, 1);
    TapAndSettle("Confirm_Btn");
    EXPECT_EQ(closings_, 2);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);

    EquipmentSellAndExtractionPopupState::Open(PieceOf(1005), {});
    Settle();
    EXPECT_FALSE(IsSeen("Extraction_Button"));
    ExpectSameAfterLogin();
}

TEST_F(GivingUpGearTest, KeepsTheHighestLegendsFromABulkSale) {
    EquipBulkOption option;
    EXPECT_TRUE(option.Accepts(*PieceOf(1005)));
    EXPECT_FALSE(option.Accepts(*PieceOf(1001))) << "worn";
    EXPECT_FALSE(option.Accepts(*PieceOf(1007))) << "powered up";
    option.equipIncludePowerUp = true;
    EXPECT_TRUE(option.Accepts(*PieceOf(1007)));
    option.equipGradeStar3 = option.equipGradeStar4 = option.equipRarityLegend = true;
    EXPECT_FALSE(option.Accepts(*PieceOf(1009))) << "a legend of five stars";
    EXPECT_FALSE(option.Accepts(*PieceOf(1023))) << "mythology";
    option.equipGradeStar1 = false;
    EXPECT_FALSE(option.IsComplete());
}

TEST_F(GivingUpGearTest, SellsManyPiecesByTheirKindAndRemembersTheChoices) {
    OpenHall(101);
    Game::Push<EquipmentAllSellPopupState>();
    Settle();
    for (const char* choice : {"List_LEGEND", "List_WEAPON", "List_ARMOR"}) TapAndSettle(choice);
    TapAndSettle("List_STAR4");
    EXPECT_THAT(ToastText(), testing::HasSubstr("Untick Legend to sell others"));
    TapAndSettle("04AllSellBtn");
    EXPECT_EQ(ToastText(), "Choose a kind, a number of stars and a rarity.");
    TapAndSettle("List_WEAPON");

    TapAndSettle("02Menu");
    EXPECT_EQ(Words("04AllSellBtn/Text"), "Extract them");
    TapAndSettle("04AllSellBtn");
    EXPECT_EQ(ToastText(), "You have no such piece to spare.");
    TapAndSettle("01Menu");

    const int32_t pieces = PieceCount(), gold = UserStat::MyStat().Gold();
    TapAndSettle("04AllSellBtn");
    const std::string price = Words("Text_ConsumeNumber/Text");
    TapAndSettle("Confirm_Button");
    EXPECT_EQ(Game::TopSubGameState(), HeroPubUIPopupState::kId);
    EXPECT_EQ(PieceCount(), pieces - 3);
    EXPECT_EQ(Format("x{0:N0}", UserStat::MyStat().Gold() - gold), price);
    Restart();
    EXPECT_TRUE(SellOption().equipRarityLegend && SellOption().equipPartWeapon);
    EXPECT_FALSE(SellOption().equipPartArmor);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
