#include "app/Game.h"
#include "app/startup/GameTexts.h"
#include "features/items/TicketDB.h"
#include "features/shop/ShopManager.h"
#include "features/summons/screens/UnitTicketChangePopupState.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

constexpr int32_t kHeroPoints = 101;

class ScrollExchangeTest : public SeasonedTest {
protected:
    void OpenWith(int32_t points) {
        ChangePlayer([points](StandIn::Player& player) {
            const auto owned = static_cast<int32_t>(player.Amount(StandIn::GACHA_POINT, kHeroPoints));
            player.Spend({StandIn::GACHA_POINT, owned, kHeroPoints});
            player.Grant({StandIn::GACHA_POINT, points, kHeroPoints});
        });
        Game::Push<UnitTicketChangePopupState>();
    }
    static int32_t Taken() {
        int32_t taken = 0;
        for (const auto& prize : TicketDB::Instance().ticketChangeInfo) taken += prize.Value.count;
        return taken;
    }
};

TEST_F(ScrollExchangeTest, PointsBringScrollsOneByOneUntilTheyAreShort) {
    OpenWith(250);
    Tap("Exchange 5");
    EXPECT_EQ(ToastText(), "You need more summon points.");
    Tap("Exchange 1");
    RunRequests();
    ASSERT_EQ(TopPopup(), Game::UNIT_TICKET_CHNAGE_GACHA_DISPLAY_POPUP_STATE);
    RunFor(1.5);
    EXPECT_THAT(ScreenText(), HasSubstr("exchange 1 more"));
    Tap("One more");
    RunRequests();
    RunFor(1.5);
    EXPECT_THAT(ScreenText(), HasSubstr("exchange 0 more"));
    Tap("One more");
    EXPECT_EQ(ToastText(), "You need more summon points.");
    Tap("OK");
    EXPECT_EQ(TopPopup(), Game::UNIT_TICKET_CHANGE_POPUP_STATE);
    EXPECT_THAT(ScreenText(), HasSubstr("You have 50 summon points."));
    EXPECT_EQ(Taken(), 2);
    ExpectSameAfterLogin();
}

TEST_F(ScrollExchangeTest, FiveScrollsAreListedAndThePoolIsRenewedOnceADay) {
    OpenWith(500);
    Tap("Exchange 5");
    RunRequests();
    RunFor(1.5);
    EXPECT_THAT(ScreenText(), HasSubstr("1/5"));
    Tap("Skip");
    ASSERT_EQ(TopPopup(), Game::UNIT_TICKET_CHANGE_RESULT_POPUP_STATE);
    Tap("OK");
    EXPECT_EQ(Game::shopManager().MaxCount(), 0);
    EXPECT_EQ(Taken(), 5);

    Tap("Reset");
    Tap("OK");
    RunRequests();
    EXPECT_EQ(Taken(), 0);
    RunFor(2);
    Tap("Reset");
    EXPECT_THAT(ToastText(), HasSubstr("renewed in 23:59"));
    ExpectSameAfterLogin();
}

TEST_F(ScrollExchangeTest, ASmallPoolGivesWhatItHasAndSaysWhatFillsIt) {
    ChangePlayer([](StandIn::Player& player) {
        const auto taken = JSONObject::Object({{"1", 30}, {"2", 15}, {"3", 4}});
        player.features["scroll pool"] = StandIn::SharedTree(JSONObject::Object({{"taken", taken}}));
    });
    OpenWith(500);
    LoadGameTexts("ENG");
    TapAndSettle("Exchange 5");
    EXPECT_THAT(ScreenText(), HasSubstr("Too few scrolls are left here. \"Reset\" puts all of them back."));
    ConfirmErrorDialog();
    EXPECT_EQ(TopPopup(), Game::UNIT_TICKET_CHANGE_POPUP_STATE);
    TapAndSettle("Exchange 1");
    EXPECT_EQ(TopPopup(), Game::UNIT_TICKET_CHNAGE_GACHA_DISPLAY_POPUP_STATE);
    ExpectSameAfterLogin();
}

TEST_F(ScrollExchangeTest, TheBackKeyLeavesTheLastScrollWithoutTheList) {
    OpenWith(500);
    Tap("Exchange 5");
    RunRequests();
    for (int32_t scroll = 1; scroll < 5; ++scroll) {
        RunFor(1.5);
        PressBackKey();
        Tap("Next");
    }
    RunFor(1.5);
    PressBackKey();
    EXPECT_EQ(TopPopup(), Game::UNIT_TICKET_CHANGE_POPUP_STATE);
}

}  // namespace
}  // namespace gh
