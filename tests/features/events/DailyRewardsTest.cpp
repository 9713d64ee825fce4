// The seasoned player has come back two days ago, and has all of today's rewards ahead.

#include <gmock/gmock.h>

#include <algorithm>

#include "core/UtilTime.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/io/ScriptedPhone.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/UserEventStat.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "net/QFNetwork.h"
#include "platform/ModuleBuilder.h"
#include "standin/player/Mailbox.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Attendance.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

constexpr auto kBoard = CombineAttendancePopupState::kId;

class DailyRewardsTest : public PlayerTest {
protected:
    DailyRewardsTest() : PlayerTest("seasoned", DailyRewards::Open) {}

    static void EnterVillage() {
        PlayerTest::EnterVillage();
        Settle();
    }
    static void Settle() {
        for (int time = 0; time < 2; ++time) {
            RunFor(2);
            RunRequests();
        }
    }
    static void Choose(std::string_view kind) {
        Tap(kind);
        Settle();
    }
    static void ClaimTheRest() {
        for (const char* kind : {"Thirty days", "Three years", "Welcome back"}) Choose(kind);
    }
    static void CloseBoard() {
        Tap("Button_Close");
        RunFor(1);
    }
    // Ticks of a second each, as in the village.
    static void Play(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            Time::SkipRealtime(1);
            Game::attendanceDB().AttendanceUpdate();
        }
        RunRequests();
    }
    static TimeRewardBonusDataManager& TimeInGame() { return *Game::attendanceDB().Find<TimeRewardBonusDataManager>(); }
    int64_t Sent(std::string_view api) { return std::ranges::count(TakeSentApis(), api); }
    // Some end on the way, and none that comes does so before tomorrow.
    int64_t Letters() {
        int64_t count = 0;
        server.WithPlayer([&](StandIn::Player& player) {
            count = std::ranges::count_if(player.Of<StandIn::Mailbox>().letters, [&](const StandIn::Letter& letter) {
                return letter.expires > player.now + StandIn::kDay;
            });
        });
        return count;
    }
};

TEST_F(DailyRewardsTest, TheFirstVisitOfADayOpensTheBoardAndEachKindPaysWhenItIsChosen) {
    const int64_t before = Letters();
    EnterVillage();
    ASSERT_EQ(TopPopup(), kBoard);
    EXPECT_FALSE(Game::attendanceDB().IsShowOnVillage());
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("A Stamp for Each Day"), ContainsRegex("Day 12, [^[]*ticked"),
                                    ContainsRegex("Day 13, [^(]*]")));
    EXPECT_EQ(Letters(), before + 1);
    Choose("Welcome back");
    EXPECT_THAT(ScreenText(), HasSubstr("7 d left"));
    EXPECT_EQ(Letters(), before + 3);
    ClaimTheRest();
    EXPECT_EQ(Letters(), before + 5) << "a day on each board, and one has two gifts";
    ClaimTheRest();
    EXPECT_EQ(Letters(), before + 5);
    CloseBoard();
    EXPECT_TRUE(Game::attendanceDB().IsShowOnVillage());

    EnterVillage();
    EXPECT_NE(TopPopup(), kBoard) << "nothing new can be claimed";
    ExpectSameAfterLogin();
}

TEST_F(DailyRewardsTest, TimeInTheGamePaysAndSurvivesARestart) {
    EnterVillage();
    CloseBoard();
    EXPECT_FALSE(Game::attendanceDB().IsRewarable() && TimeInGame().IsRewardable());
    Play(590);
    Restart();
    EnterVillage();
    const float left = TimeInGame().Running()->remainTime;
    EXPECT_LT(left, 15);
    Time::SkipRealtime(300);  // In the background.
    Game::attendanceDB().AttendanceUpdate();
    EXPECT_GE(TimeInGame().Running()->remainTime, left - 2);
    Time::LetFramesRunAhead();
    RunFor(50);
    EXPECT_GE(TimeInGame().Running()->remainTime, left - 2) << "a fight's minutes pass at once on the terminal";

    Play(static_cast<int>(left) + 601);
    EXPECT_THAT(TimeInGame().GetCompletedTimeReward(), ElementsAre(1, 2));
    const int64_t before = Letters();
    Choose("Time to play");
    EXPECT_EQ(Letters(), before + 2);
    Choose("Every day");
    Choose("Time to play");
    EXPECT_THAT(ScreenText(), ContainsRegex("Second thanks.*ticked"));
    EXPECT_EQ(TimeInGame().Running()->time_bonus_id, 3);
    ExpectSameAfterLogin();
}

TEST_F(DailyRewardsTest, TheEndOfAStepIsToldAgainIfTheServerHasNotHeardOfIt) {
    EnterVillage();
    Play(600);
    TakeSentApis();
    TimeInGame().GetTimeBonusDataByBonusId(1)->currentRewardState = TimeRewardBonusData::TIME_REWARD_STATE::WAIT;
    TimeInGame().SaveTimeBonusDataByUserId();
    TimeInGame().SetJsonToData(JSONObject::Parse(R"({"maintain_connect_state": {}})"));
    RunRequests();
    EXPECT_EQ(Sent("QFReqEventMaintainConnectAction"), 1);
}

TEST_F(DailyRewardsTest, ARefusedReportCostsNoTime) {
    EnterVillage();
    CloseBoard();
    server.FailNext("QFReqEventMaintainConnectAction", 7777);
    Play(601);
    if (ErrorDialogText()) ConfirmErrorDialog();
    Play(5);
    EXPECT_THAT(TimeInGame().GetCompletedTimeReward(), ElementsAre(1));
    const float left = TimeInGame().Running()->remainTime;
    Play(5);
    Send<QFReqEventMaintainConnectState>();
    EXPECT_LT(TimeInGame().Running()->remainTime, left - 4);
}

TEST_F(DailyRewardsTest, AReplyAboutWhatNoBoardHasDisturbsNone) {
    EnterVillage();
    Play(600);
    server.ReplyNext("QFReqEventMaintainConnectReward", JSONObject::Parse(R"({"step_index_list": [99, 1]})"));
    Choose("Time to play");
    EXPECT_TRUE(TimeInGame().GetCompletedTimeReward().empty());
    server.ReplyNext(
        "QFReqSupportAnniversary3rdReward",
        JSONObject::Parse(R"({"support_anniversary_3rd_state": {"can_reward": 0, "rewarded_index": 99}})"));
    TakeSentApis();
    Choose("Three years");
    EXPECT_EQ(Sent("QFReqMessageList"), 1);
    EXPECT_EQ(TopPopup(), kBoard);
}

TEST_F(DailyRewardsTest, EachBoardHasRoomForMoreRewardsThanTheSample) {
    const auto addTo = [](auto& rows, auto id) { rows.push_back(rows.back()), ++(rows.back().*id); };
    addTo(Game::RSC().time_bonus_reward_info->list, &TimeBonusReward::time_bonus_id);
    addTo(Game::RSC().daily_bonus->list, &DailyBonus::ui_index);
    addTo(Game::RSC().three_year_anniversary->list, &ThreeYearAnniversaryInfo::rsc_id);
    Game::RSC().reward_return_user->dic.Add(8, {}).dic_reward.Add(1, {.reward_type = 2, .reward_amount = 7654});
    EnterVillage();
    for (const char* kind : {"Every day", "Time to play", "Three years", "Welcome back"}) Choose(kind);
    EXPECT_THAT(ScreenText(), HasSubstr("Gold x7,654"));
    EXPECT_THAT(Missing::Take(), ElementsAre("words: TimeRewardFrameUI_RewarText_4"));
}

TEST_F(DailyRewardsTest, AtMidnightTheNextDayCanBeClaimed) {
    EnterVillage();
    ClaimTheRest();
    CloseBoard();
    Play(300);
    ASSERT_FALSE(Game::attendanceDB().IsRewarable());
    const int64_t now = QFNetwork::LocalServerTimeWithTimeZone();
    Time::SkipRealtime(Util::GetRemainTimeToTodayMidnight(now) - 2);
    RunFor(10);
    RunRequests();
    EXPECT_TRUE(Game::attendanceDB().IsRewarable());
    EXPECT_GT(TimeInGame().Running()->remainTime, 580) << "the time of a new day counts from its beginning";
    Choose("LeftSideIconGroup/Attendance");
    EXPECT_THAT(ScreenText(), AllOf(ContainsRegex("Day 13, [^[]*ticked"), ContainsRegex("Day 14, [^(]*]")));
    EXPECT_THAT(DifferencesAfterLogin(), Not(HasSubstr("daily rewards")));
}

TEST_F(DailyRewardsTest, TheBoardBeginsAnewOnTheDayAfterItsLast) {
    ChangePlayer([](StandIn::Player& player) {
        player.Of<StandIn::Attendance>().daily = {.claimed = 28, .latest = player.now - DateTime::kSecondsPerDay};
    });
    EnterVillage();
    EXPECT_THAT(ScreenText(), AllOf(ContainsRegex("Day 1, [^[]*ticked"), ContainsRegex("Day 2, [^(]*]"),
                                    ContainsRegex("Day 28, [^(]*]")));
}

TEST_F(DailyRewardsTest, ARefusedClaimIsNotRepeatedUntilItsKindIsChosenAnew) {
    server.FailNext("QFReqEventDailyCheckReward", 1821);
    EnterVillage();
    RunFor(5);
    EXPECT_EQ(Sent("QFReqEventDailyCheckReward"), 1);
    EXPECT_THAT(ScreenText(), ContainsRegex("Day 12, [^(]*]"));
    Choose("Time to play");
    Choose("Every day");
    EXPECT_EQ(Sent("QFReqEventDailyCheckReward"), 1);
    EXPECT_THAT(ScreenText(), Not(ContainsRegex("Day 12, [^(]*]")));
    ExpectSameAfterLogin();
}

TEST_F(DailyRewardsTest, AKindThatIsChosenAgainBeforeTheReplyIsClaimedOnce) {
    EnterVillage();
    server.SetDelay(1);
    for (const char* kind : {"Three years", "Every day", "Three years"}) Tap(kind);
    Settle();
    EXPECT_EQ(Sent("QFReqSupportAnniversary3rdReward"), 1);
}

TEST_F(DailyRewardsTest, TheGiftThatThePhonePromisesAwaitsWhoHasBeenAwayForAWeek) {
    for (const int32_t days : {6, 7}) {
        ChangePlayer([days](StandIn::Player& player) {
            player.Of<StandIn::Attendance>() = {.stepsDay = StandIn::DayOf(player.now) - days};
        });
        EnterVillage();
        EXPECT_EQ(CanTap("Welcome back"), days == 7) << days;
    }
    Choose("Welcome back");
    EXPECT_EQ(Sent("QFReqEventComebackReward"), 1);
}

TEST_F(DailyRewardsTest, WhoStaysAwayAgainIsRemindedOfTheGifts) {
    PhoneScript();
    ModuleBuilder::instance()->buildModule(ModuleBuilder::PUSH, true);
    Send<QFReqEventComebackReward>();
    const auto notices = PhoneScript().CallsOf("registerLocalpush");
    ASSERT_EQ(notices.size(), 1);
    EXPECT_GT(std::get<int64_t>(notices.front().arguments.back()), 10 * DateTime::kSecondsPerDay);
}

TEST_F(DailyRewardsTest, ABoardIsListedWhileItRunsAndHasSomethingLeft) {
    const auto comeback = [&](std::string_view day, int64_t left, int canReward) {
        const auto end = DateTime::FromStamp(QFNetwork::EstimatedCurrentServerTime() + left);
        const auto period = JSONObject::Object(
            {{"rewarded_1", 1}, {day, 1}, {"reward_time_finish", end.ToString("yyyy-MM-dd HH:mm:ss")}});
        EventComeBackInfo info;
        info.SetJsonToData(JSONObject::Object({{"can_reward", canReward}, {"comeback_state_info", period}}));
        return std::tuple(info.State() == AttendanceInfo::OPEN, info.RewardIndex(), info.IsRewardable());
    };
    EXPECT_EQ(comeback("rewarded_3", 60, 1), std::tuple(true, 3, true));
    EXPECT_FALSE(Game::RSC().reward_return_user->dic.At(2).bGet);
    EXPECT_EQ(comeback("rewarded_7", 60, 0), std::tuple(false, 7, false));
    EXPECT_EQ(comeback("rewarded_2", 0, 1), std::tuple(false, 2, false));

    const auto special = [](std::string_view state) {
        SupportAnniversaryInfo info;
        info.SetJsonToData(JSONObject::Parse(state));
        return info.State() == AttendanceInfo::OPEN;
    };
    EXPECT_FALSE(special(R"({"support_anniversary_state": false})"));
    EXPECT_FALSE(special("{}"));
    EXPECT_FALSE(special(R"({"support_anniversary_state": {"can_reward": 0, "rewarded_index": 30}})"));
    EXPECT_TRUE(special(R"({"support_anniversary_state": {"can_reward": 1, "rewarded_index": 30}})"));
}

}  // namespace
}  // namespace gh
