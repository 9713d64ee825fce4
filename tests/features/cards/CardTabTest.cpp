#include <gmock/gmock.h>

#include "app/Game.h"
#include "data/IdsOf.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemScrollList.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::UnorderedElementsAre;

class CardTabTest : public HeroScreensTest {
protected:
    static auto CardOf(int64_t id) { return CardManager::GetCard(id, kAnyOwner); }
    static ItemScrollList& Grid() { return *ShownSubTab<CardTabPanel>()->GetItemList(); }

    static void OpenTab(int64_t heroId) {
        OpenHall(heroId);
        TapAndSettle("01Left_SubTab/14");
    }
    static void TapCard(int64_t id) {
        Grid().TapIcon(CardOf(id).get());
        Settle();
    }
    static std::vector<int64_t> Listed() { return IdsOf(Grid().GetItemList()->things); }
    static std::vector<std::string> Actions() {
        std::vector<std::string> actions;
        for (const char* button : {"Button01", "Button02", "Button03"}) {
            if (IsSeen(std::string("04Popup/") + button))
                actions.push_back(Words(std::string("04Popup/") + button + "/Text"));
        }
        return actions;
    }
};

TEST_F(CardTabTest, ACardFitsItsHeroAloneAndGivesWayToAnother) {
    OpenTab(106);
    EXPECT_THAT(Listed(), Not(Contains(4002)));
    EXPECT_EQ(Words("02Title/01Text_Num"), "(8/40)");
    TapCard(4003);
    TapAndSettle("04Popup/Button01");
    EXPECT_EQ(ToastText(), "Only " + CardOf(4003)->UnitName() + " can wear this card.");
    EXPECT_FALSE(Grid().FindItemIconInfo(CardOf(4001).get())->bBlind);
    EXPECT_TRUE(Grid().FindItemIconInfo(CardOf(4003).get())->bBlind);
    TapCard(4001);
    EXPECT_THAT(Actions(), ElementsAre("Put on", "Extract"));
    TapAndSettle("04Popup/Button01");
    TapAndSettle("OK");
    RunFor(2);  // The effect.
    EXPECT_EQ(Hero(106)->equiped_card, CardOf(4001));
    EXPECT_THAT(Actions(), ElementsAre("Extract")) << "it works";

    TapCard(4010);
    TapAndSettle("04Popup/Button01");
    EXPECT_THAT(ScreenText(), HasSubstr("It will be destroyed"));
    TapAndSettle("OK");
    RunFor(2);
    EXPECT_EQ(Hero(106)->equiped_card, CardOf(4010));
    EXPECT_FALSE(CardOf(4001));

    TapAndSettle("04Popup/Lock_Button/Lock_Button_Off");
    TapAndSettle("04Popup/Button02");
    EXPECT_EQ(ToastText(), "This card is locked.");
    TapCard(4006);
    EXPECT_THAT(Actions(), ElementsAre("Extract", "Repair")) << "it has run out";
    ExpectSameAfterLogin();
}

TEST_F(CardTabTest, ACardThatRunsOutIsRepairedOrTakenOff) {
    ChangePlayer([](StandIn::Player& player) {
        StandIn::OwnedCard& card = player.cards.At(4002);
        card.work_start = 1, card.work_finish = player.now + 5;
        card.repair_kits = 5;
    });
    EnterVillage();
    OpenTab(112);
    TapAndSettle("01Card/2/CardFrame");
    EXPECT_THAT(Actions(), ElementsAre("Extract"));
    RunFor(6);
    EXPECT_THAT(Actions(), ElementsAre("Take off", "Extract", "Repair"));
    EXPECT_TRUE(IsSeen("04Popup/07Notice"));

    TapAndSettle("04Popup/Button03");
    TapAndSettle("Confirm_CardRepairKit");
    EXPECT_EQ(ToastText(), "This card can't be repaired with kits any more.");
    const int32_t cores = UserStat::MyStat().CardCore();
    TapAndSettle("Confirm_CardCore");
    EXPECT_EQ(UserStat::MyStat().CardCore(), cores - CardOf(4002)->CardRepairCardCorePrice());
    EXPECT_THAT(Actions(), ElementsAre("Extract"));
    EXPECT_GT(CardOf(4002)->RemainTime(), 0);

    CardOf(4002)->DateWorkFinish = 2;
    RunFor(1.5);
    const int32_t gold = UserStat::MyStat().Gold();
    TapAndSettle("04Popup/Button01");
    TapAndSettle("OK");
    EXPECT_FALSE(Hero(112)->equiped_card);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - CardOf(4002)->UnMountPrice());
    TapCard(4007);
    TapAndSettle("04Popup/Button03");
    EXPECT_EQ(ToastText(), "This card can't be repaired any more.");
    ExpectSameAfterLogin();
}

TEST_F(CardTabTest, ListsTheCardsOfOneHeroUntilThePlayerHasEnoughOfIt) {
    OpenTab(106);
    TapAndSettle("03CardFilter/Filter_Off/BT_Filter_Off");
    EXPECT_THAT(Listed(), UnorderedElementsAre(4001, 4006, 4010));
    OpenTab(102);
    EXPECT_THAT(Listed(), UnorderedElementsAre(4003, 4009));
    OpenTab(104);
    EXPECT_THAT(ScreenText(), HasSubstr("Nothing that you have fits."));
    TapAndSettle("BT_Filter_Quit");
    EXPECT_EQ(Listed().size(), 8U);
    OpenTab(102);
    EXPECT_EQ(Listed().size(), 8U);
}

TEST_F(CardTabTest, ExtractsManyButNoLockedOnes) {
    OpenTab(106);
    TapAndSettle("01Left_SubTab/15");
    EXPECT_THAT(Listed(), Not(Contains(4004)));
    TapAndSettle("Button_Sell");
    EXPECT_EQ(ToastText(), "Choose the cards that you want to extract first.");
    TapCard(4001);
    EXPECT_TRUE(IsSeen("04Popup") && Actions().empty());
    TapCard(4001);
    EXPECT_FALSE(IsSeen("04Popup"));
    TapCard(4003);
    TapCard(4008);
    Game::RSC().general->equipment_extract_limit = 2;
    TapCard(4001);
    EXPECT_EQ(ToastText(), "You can extract 2 pieces at once.");
    EXPECT_EQ(Words("04Popup/05Name"), CardOf(4001)->SkillName()) << "it can be looked at all the same";
    EXPECT_THAT(Words("07BT_Sell/02Title/01Text"), HasSubstr("To be extracted: 2 of"));

    const int32_t cores = UserStat::MyStat().CardCore();
    TapAndSettle("Button_Sell");
    TapAndSettle("Confirm_Button");
    RunFor(3);
    EXPECT_THAT(ScreenText(), HasSubstr("Card cores gained: 24"));
    TapAndSettle("OK");
    EXPECT_EQ(UserStat::MyStat().CardCore(), cores + 24);
    EXPECT_FALSE(CardOf(4003) || CardOf(4008));
    TapAndSettle("Button_Cancel");
    EXPECT_THAT(Listed(), Contains(4004));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
