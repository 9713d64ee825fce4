#include "core/UtilTimeText.h"

#include "core/ServerClockTest.h"
#include "ui/LocalizedText.h"

namespace gh::Util {
namespace {

constexpr int32_t kHour = 3600, kDay = 86400;
constexpr std::string_view kRed = "[#f00000]";

class UtilTimeTextTest : public ServerClockTest {
protected:
    UtilTimeTextTest() { LocalizedText::Init("ENG"); }
};

TEST_F(UtilTimeTextTest, OneUnitIsRoundedThreeWays) {
    const struct {
        int64_t duration;
        const char *nearest, *up, *down;
    } cases[] = {
        {-5, "1 min", "1 min", "1 min"},
        {90, "2 min", "2 min", "1 min"},
        {150, "2 min", "3 min", "2 min"},
        {3570, "60 min", "60 min", "59 min"},
        {3601, "1 h", "2 h", "1 h"},
        {kDay - 1, "24 h", "24 h", "23 h"},
        {31 * kDay - 1, "31 d", "31 d", "30 d"},
        {61 * kDay, "2 mo", "1 mo", "1 mo"},
    };
    for (const auto& [duration, nearest, up, down] : cases) {
        EXPECT_EQ(TimeStampToTimeString(duration), nearest);
        EXPECT_EQ(TimeStampToTimeStringCeilling(duration), up);
        EXPECT_EQ(TimeStampToTimeStringTruncate(duration), down);
    }
}

TEST_F(UtilTimeTextTest, ShowsEveryOtherForm) {
    const std::pair<std::string, std::string> cases[] = {
        {TimeStampToTimeString(600, true, 600, kRed), "[#ffffff]00:10:00"},
        {TimeStampToTimeString(599, true, 600, kRed), "[#f00000]00:09:59"},
        {TimeStampToTimeString(2 * kDay, true, 600, kRed), "2 d"},
        {TimeStampToFullyTimeString(90061), "01:01:01"},
        {TimeStampToFullyTimeStringOver24Hours(100 * kHour + 61, 600, kRed), "[#ffffff]100:01:01"},
        {TimeStampToTimeStringWithoutSeconds(0), "00:00"},
        {TimeStampToTimeStringWithoutSeconds(5), "00:01"},
        {TimeStampToTimeStringWithoutSeconds(kHour + 5), "01:00"},
        {RemainTimeDaysAndTime(kDay - 1), "23:59:59"},
        {RemainTimeDaysAndTime(kDay), "1 d"},
        {RemainTimeDaysAndTime(-5), "00:00:-05"},
        {TimeStempToTimeStringAllTime(90061), "1 d 1 h 1 min 1 s"},
        {TimeStempToTimeStringAllTime(kHour), " 1 h 0 s"},
        {TimeStringToTime(59) + TimeStringToTime(2 * kHour - 1) + TimeStringToTime(2 * kDay), "112"},
        {GetRemainTimeUnderMinutes(kHour), "60:00"},
        {GetRemainTime(90061), "1:1:1:1"},
    };
    for (const auto& [shown, expected] : cases) EXPECT_EQ(shown, expected);
}

TEST_F(UtilTimeTextTest, DaysToAGoalFollowTheLocalCalendar) {
    SetUtc("2024-01-10 07:30:00");  // half an hour before the local midnight
    const auto in = [](int64_t duration, bool clock) {
        return TimeStampToDDayTimeStringByLocalTime(QFNetwork::UtcCurrentServerTime() + duration, duration, clock, 600,
                                                    kRed);
    };
    EXPECT_EQ(in(25 * kHour, false), "D-2");
    EXPECT_EQ(in(5400, false), "2 h");
    EXPECT_EQ(in(30, true), "[#f00000]00:01");
    EXPECT_EQ(TimeStampToDDayTimeStringByLocalTime(0, kDay, false, 0, ""), "D-0");
}

}  // namespace
}  // namespace gh::Util
