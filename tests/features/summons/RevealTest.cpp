#include "app/Game.h"
#include "data/IdsOf.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/TicketSummonManager.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/summons/screens/ContinualGachaResultPopupState.h"
#include "net/QFServerManager.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::Not;

constexpr int32_t kPlainChest = 1;

class RevealTest : public SeasonedTest {
protected:
    RevealTest() {
        ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::EQUIPMENT_TICKET, 3, kPlainChest}); });
    }

    void OpenChests(size_t count) {
        std::vector<int64_t> ids = IdsOf(QFTicketManager::GetEquipmentTicketsByRSCID(kPlainChest));
        ids.resize(count);
        Send<QFReqTicketChange>(ids);
        ASSERT_EQ(TopPopup(), Game::EQUIP_GACHA_DISPLAY_POPUP_STATE);
    }
    static void WaitForGain() { RunFor(1.5); }
};

TEST_F(RevealTest, TheTouchThatSkipsTheOpeningDoesNotOpenThePiece) {
    OpenChests(1);
    const GameObject& piece = Game::SubGameStateOBJECT()->Get("EquipGachaDisplay/05Equip/Equip/button");
    Finger::TapAt(Finger::PointOf(piece));
    EXPECT_THAT(ScreenText(), HasSubstr("One more"));
    EXPECT_EQ(TopPopup(), Game::EQUIP_GACHA_DISPLAY_POPUP_STATE);
    Finger::TapAt(Finger::PointOf(piece));
    EXPECT_EQ(TopPopup(), Game::EQUIPMENT_SELL_AND_EXTRACTION_EXTEND_POPUP_STATE);
}

TEST_F(RevealTest, ASeriesGoesOnOneByOneAndEndsWithTheListOfAll) {
    OpenChests(3);
    PressBackKey();
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Next")));  // The opening still plays.
    WaitForGain();
    EXPECT_THAT(ScreenText(), HasSubstr("1/3"));
    PressBackKey();
    Tap("Next");
    WaitForGain();
    EXPECT_THAT(ScreenText(), HasSubstr("2/3"));
    Tap("Next");
    WaitForGain();
    EXPECT_FALSE(CanTap("Next"));
    Tap("OK");
    ASSERT_EQ(TopPopup(), Game::CONTINUAL_GACHA_RESULT_POPUP_STATE);
    EXPECT_EQ(Game::Popup<ContinualGachaResultPopupState>().given.itemList.size(), 3u);
    Tap("OK");
    EXPECT_EQ(Game::ticketSummonManager().MaxCount(), 0);
}

TEST_F(RevealTest, InOneRegionASingleGainTellsOfTheDaysLimit) {
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    OpenChests(1);
    WaitForGain();
    EXPECT_THAT(ScreenText(), HasSubstr("Today 1 of 100 times"));
    Tap("OK");
    OpenChests(3);
    WaitForGain();
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Today")));
}

TEST_F(RevealTest, ASkipListsAllAtOnce) {
    OpenChests(3);
    WaitForGain();
    Tap("Skip");
    ASSERT_EQ(TopPopup(), Game::CONTINUAL_GACHA_RESULT_POPUP_STATE);
    EXPECT_EQ(Game::Popup<ContinualGachaResultPopupState>().given.itemList.size(), 3u);
}

TEST_F(RevealTest, ASingleGainOffersOneMoreWhileThereAreTickets) {
    for (const char* left : {"x3", "x2", "x1", "x0"}) {
        OpenChests(1);
        WaitForGain();
        EXPECT_THAT(ScreenText(), HasSubstr(left));
        if (left == std::string("x0")) {
            Tap("One more");
            EXPECT_EQ(ToastText(), "That was the last one.");
        }
        Tap("OK");
        EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    }
}

}  // namespace
}  // namespace gh
