// The seasoned player has claimed all prizes of the legend event but the last, and is one battle short of that.

#include <gmock/gmock.h>

#include "app/AtLogout.h"
#include "features/events/AttendanceDB.h"
#include "features/events/UserEventStat.h"
#include "features/events/screens/BeLegendPopupState.h"
#include "net/QFNetErrorCode.h"
#include "player/UserStat.h"
#include "standin/player/Mailbox.h"
#include "standin/rules/SeasonalEvents.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

constexpr auto kEvent = BeLegendPopupState::kId;
constexpr int32_t kDay = 24 * 60 * 60;
constexpr std::string_view kLastPrize = "Contents/Rows/5";

class LegendEventTest : public StageTest {
protected:
    LegendEventTest() : StageTest("seasoned") {}

    static void OpenEvent() {
        EnterVillage();
        RunRequests();
        RunFor(2);
        Game::PushSubGameState(kEvent);
        RunFor(1);
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 1); }
    // All prizes are claimed, in a round that began so many days ago.
    void CompleteRound(int32_t daysAgo) {
        ChangePlayer([&](StandIn::Player& player) {
            player.purse["diamond"] = 119;
            auto& round = player.Of<StandIn::SeasonalEvents>().legend;
            round.begun = player.now - daysAgo * kDay;
            round.claims[6] = player.now - kDay;
        });
    }
    static int32_t Points() { return UserEventStat::MyEventStat().legend.point; }
};

TEST_F(LegendEventTest, ABattleUncoversTheLastPrizeWhichComesByMail) {
    OpenEvent();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Legend Scroll x1"), HasSubstr("798"), HasSubstr("10 d left")));
    TapAndWait(kLastPrize);
    EXPECT_EQ(ToastText(), "This prize opens at 800 points.");
    EXPECT_EQ(UserEventStat::MyEventStat().GetBeLegendNewIconCheckValue(), -1);

    StartStage(101);
    LoseByForce();
    EXPECT_EQ(Points(), 798);
    Restart();
    StartStage(101);
    WinByForce();
    EXPECT_EQ(Points(), 800);
    ShowWholeResult();
    EXPECT_EQ(UserEventStat::MyEventStat().GetBeLegendNewIconCheckValue(), 0);

    OpenEvent();
    TapAndWait(kLastPrize);
    EXPECT_EQ(ToastText(), "Your prize is in the mailbox.");
    EXPECT_THAT(ScreenText(), HasSubstr("Begin anew now"));
    server.WithPlayer([](StandIn::Player& player) {
        const StandIn::Letter& letter = player.Of<StandIn::Mailbox>().letters.back();
        EXPECT_EQ(letter.goods.rsc_id, 4003);
    });
    ExpectSameAfterLogin();
}

TEST_F(LegendEventTest, OnceAllIsClaimedTheNextRoundCostsCrystalsOrDiamonds) {
    CompleteRound(20);
    OpenEvent();
    TapAndWait("Begin anew now");
    TapAndWait("Button_Reset_1");
    EXPECT_EQ(ToastText(), "You do not have enough diamonds.");

    server.FailNext("QFReqEventBeLegendState", QFNetErrorCode::FAILURE_NOT_ENOUGH_GOLD);
    GameUI::HideToastPopup();
    TapAndWait("Button_Reset_2");
    EXPECT_THAT(ScreenText(), HasSubstr("Pay Crystal 1,700 to begin anew?"));
    TapAndWait("Yes");
    EXPECT_NE(ToastText(), "A new round has begun.");
    while (TopPopup() != kEvent) Game::PopSubGameState(true);
    RunFor(1);

    const int32_t crystals = UserStat::MyStat().Crystal();
    TapAndWait("Begin anew now");
    TapAndWait("Button_Reset_2");
    TapAndWait("Yes");
    EXPECT_EQ(ToastText(), "A new round has begun.");
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - 1700);
    EXPECT_EQ(TopPopup(), kEvent);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Begin anew now")));
    EXPECT_EQ(Points(), 0);
    ExpectSameAfterLogin();
}

TEST_F(LegendEventTest, OnceItsTimeIsOverANoticeBeginsTheNextRoundForNothing) {
    CompleteRound(30);
    OpenEvent();
    RunFor(3);
    EXPECT_THAT(ScreenText(), HasSubstr("A new round begins!"));
    TapAndWait("OK");
    RunFor(2);
    EXPECT_EQ(TopPopup(), kEvent);
    EXPECT_EQ(Points(), 0);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Claimed")));
    ExpectSameAfterLogin();
}

TEST_F(LegendEventTest, WhoPlaysOnOnceItsTimeIsOverPlaysForTheNextRound) {
    CompleteRound(30);
    StartStage(101);
    WinByForce();
    EXPECT_EQ(Points(), 2);
    ShowWholeResult();
    OpenEvent();
    EXPECT_THAT(ScreenText(), HasSubstr("A new round begins!"));
    TapAndWait("OK");
    EXPECT_EQ(Points(), 2);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Claimed")));
    ExpectSameAfterLogin();
}

TEST_F(LegendEventTest, TheNextAccountMeetsNothingOfTheEvents) {
    UserEventStat& event = UserEventStat::MyEventStat();
    event.Reward_Time_Finish = 1;
    Game::attendanceDB().EnqueueActionOnVillage();
    AtLogout::ForgetAll();
    EXPECT_EQ(event.Reward_Time_Finish, 0);
    EXPECT_EQ(event.legend.point, 0);
    EXPECT_TRUE(Game::attendanceDB().IsRefreshMidnight() && Game::attendanceDB().IsShowOnVillage());
    EXPECT_FALSE(UserStat::MyStat().floraEventData);
}

}  // namespace
}  // namespace gh
