/*
 * Opens the item popup in its buying form and in its two ticket forms, then reads the title, the
 * star mark and the callbacks' traces.
 */
#include "data/RowTexts.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/screens/EtcInfoPopupState.h"
#include "support/IconTest.h"

namespace gh {
namespace {

struct EtcInfoPopupStateTest : IconTest {
    EtcInfoPopupStateTest() { FillRowTexts(Game::RSC(), "ENG"); }
};

TEST_F(EtcInfoPopupStateTest, BuyingLeavesItOpenAndClosingTellsTheOpener) {
    std::string heard;
    // The callback for closing is passed before the one for buying, yet runs after it. Both append
    // to one string, so the string proves the order and that each ran once.
    EtcInfoPopupState::OpenPopup_YesNo(
        QFGoodsType::Type::CORE_QUAD, 5, {}, [&] { heard += "closed"; }, [&] { heard += "bought "; });
    EXPECT_TRUE(PopupText("Popup/00Title_Name").ends_with("x5"));
    Tap("Buy");
    Tap("Close");
    EXPECT_EQ(heard, "bought closed");
    EXPECT_FALSE(Game::Popup<EtcInfoPopupState>().IsOpen());
}

TEST_F(EtcInfoPopupStateTest, ATicketKeepsItsStarsUnlessAskedNotTo) {
    const auto ticket = std::make_shared<QFUnitTicketInstance>();
    ticket->rsc_id = 1;
    const auto& popup = Game::Popup<EtcInfoPopupState>();
    for (const bool keeps : {true, false}) {
        keeps ? EtcInfoPopupState::OpenPopup(ticket, {}, {}, {})
              : EtcInfoPopupState::OpenPopup_NonTicketStat(ticket, {}, {}, {});
        EXPECT_EQ(PopupText("Popup/00Title_Name"), ticket->RSC()->field_name);
        EXPECT_EQ(MarkOn(popup.Get<ItemIcon>("Popup/01Icon/EquipFrame"), "Mark_ScrollQuality") != nullptr, keeps);
        // Each round dismisses the popup, so the second function does not open it over the first.
        Tap("05Button_Ok");
    }
}

}  // namespace
}  // namespace gh
