// The seasoned player has claimed all of Flora's gifts but the last, and has the roses for it.

#include <gmock/gmock.h>

#include "data/schema/HeroRows.h"
#include "engine/base/Time.h"
#include "features/equipment/requests/QFReqEquipmentPowerup.h"
#include "features/events/FloraEventData.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/events/screens/FloraEventPopupState.h"
#include "player/UserStat.h"
#include "standin/rules/SeasonalEvents.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class FloraEventTest : public SeasonedTest {
protected:
    static void OpenEvent() {
        EnterVillage();
        RunRequests();
        RunFor(2);
        Game::PushSubGameState(FloraEventPopupState::kId);
        RunFor(2);
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 1); }
};

TEST_F(FloraEventTest, TheLastGiftIsClaimedAndThenTheNextRoundCanBeBought) {
    OpenEvent();
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Begin anew now")));
    TapAndWait(OnRowOf("Starlit Scroll", "02Reward_off"));
    EXPECT_EQ(ToastText(), "You have taken this reward already.");
    TapAndWait(OnRowOf("Legend Scroll", "02Reward"));
    EXPECT_EQ(ToastText(), "Your prize is in the mailbox.");

    const int32_t diamonds = UserStat::MyStat().Diamond();
    TapAndWait("Begin anew now");
    TapAndWait("Button_Reset_1");
    TapAndWait("Yes");
    EXPECT_EQ(ToastText(), "Flora has new gifts.");
    EXPECT_EQ(UserStat::MyStat().Diamond(), diamonds - 250);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Begin anew now")));
    TapAndWait(OnRowOf("x100,000", "02Reward"));
    EXPECT_EQ(ToastText(), "You lack 100 roses for this gift.");
    ExpectSameAfterLogin();
}

TEST_F(FloraEventTest, ThePriceOfTheNextRoundFallsWhileThePlayerIsThinking) {
    ChangePlayer([](StandIn::Player& player) { player.Spend({StandIn::DIAMOND, 570}); });
    OpenEvent();
    TapAndWait(OnRowOf("Legend Scroll", "02Reward"));
    TapAndWait("Begin anew now");
    EXPECT_THAT(ScreenText(), HasSubstr("x250"));
    TapAndWait("Button_Reset_1");
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_NeedMoreDiamond"));
    Time::SkipRealtime(3 * DateTime::kSecondsPerDay);
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("x230"));
    TapAndWait("Button_Reset_1");
    EXPECT_THAT(ScreenText(), HasSubstr("Diamond 230"));
    Time::SkipRealtime(3 * DateTime::kSecondsPerDay);
    TapAndWait("Yes");
    EXPECT_EQ(UserStat::MyStat().Diamond(), 30);
}

TEST_F(FloraEventTest, AWishThatComesTrueBringsItsRosesOnce) {
    ChangePlayer([](StandIn::Player& player) {
        auto& round = player.Of<StandIn::SeasonalEvents>().flora;
        round = {.deeds = {{6, 14}}};
    });
    const EventRound& round = FloraEventData::Mine().round;
    EXPECT_EQ(round.point, 0);
    for (int attempt = 0; attempt < 2; ++attempt) {
        Send<QFReqEquipmentPowerup>(1003, 0);
        EXPECT_EQ(round.point, 150);
    }
    OpenEvent();
    TapAndWait("Flora's wishes");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("15 of 15"), HasSubstr("0 of 20")));
    ExpectSameAfterLogin();
}

TEST_F(FloraEventTest, HerGiftsAreThereAlthoughTheTablesLackHerself) {
    Game::RSC().unit->dic = {};
    Game::PushSubGameState(FloraEventPopupState::kId);
    EXPECT_THAT(ScreenText(), HasSubstr("What Flora gives"));
}

TEST_F(FloraEventTest, ABlockTellsAllAnewAndNothingBeyondItsBounds) {
    const auto read = [this](std::string_view block) {
        server.ReplyNext("QFReqEventFloraGiftState", JSONObject::Parse(block));
        Send<QFReqEventFloraGiftState>();
        return FloraEventData::Mine();
    };
    FloraEventData event = read(R"({"point": 5000, "mission_count2": 7, "mission_count4": -2,
        "date_reward_list": {"2": "2026-01-02 03:04:05", "3": "soon"}})");
    EXPECT_EQ(event.round.point, FloraEventData::FloraPointLimit());
    EXPECT_THAT(event.challenge_count_array, ElementsAre(0, 7, 0, 0, 0, 0, 0));
    EXPECT_TRUE(event.round.IsClaimed(2) && !event.round.IsClaimed(3) && event.Rewardable());

    event = read(R"({"point": -10, "date_next_init": "2199-12-31 00:00:00"})");
    EXPECT_EQ(event.round.point, 0);
    EXPECT_GT(event.round.SecondsLeft(), 0);
    EXPECT_FALSE(event.round.IsClaimed(2) || event.Rewardable());
}

}  // namespace
}  // namespace gh
