#include "engine/text/DateTime.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh {
namespace {

constexpr std::string_view kFull = "yyyy-MM-dd H:mm:ss";

TEST(DateTimeTest, FollowsTheCalendar) {
    const DateTime leapDay(2024, 2, 29, 1, 2, 3);
    EXPECT_EQ(leapDay.Stamp(), 1709168523);
    EXPECT_EQ(leapDay.Weekday(), DayOfWeek::Thursday);
    EXPECT_EQ(leapDay.AddDays(1).DayOfYear(), 61);
    EXPECT_EQ(leapDay - leapDay.Date(), 3723);
    EXPECT_EQ(leapDay.ToString("yyyyMMdd yy/M HH:mm"), "20240229 24/2 01:02");
    EXPECT_EQ(DateTime::DaysInMonth(2100, 2), 28);
    EXPECT_EQ(DateTime::FromStamp(-1).ToString(kFull), "1969-12-31 23:59:59");
    EXPECT_EQ(DateTime::FromStamp(INT64_MAX).ToString(kFull), "9999-12-31 23:59:59");
    EXPECT_EQ(DateTime::FromStamp(INT64_MIN).ToString(kFull), "0001-01-01 0:00:00");
    EXPECT_THROW(DateTime(2023, 2, 29), ArgumentError);
}

TEST(DateTimeTest, ParsesTheServersDates) {
    const std::pair<std::string_view, int64_t> cases[] = {
        {"1970-01-02", 86400},
        {" 1970/1/1 1:01 ", 3660},
        {"1970.01.01T00:00:07Z", 7},
        {"1970-01-01 00:00:00.50", 0},
        {"1970-01-01 00:00:01.5", 2},
        {"1970-01-01 00:00:00.501", 1},
        {"", -1},
        {"0000-00-00 00:00:00", -1},
        {"2023-02-29", -1},
        {"2023-01-01 24:00:00", -1},
        {"2023-01-01 noon", -1},
        {"2023-01-01 1:00:00x", -1},
        {"99999999999-01-01", -1},
        {"2023-13-01", -1},
    };
    for (const auto& [text, stamp] : cases) {
        const auto time = DateTime::TryParse(text);
        EXPECT_EQ(time ? time->Stamp() : -1, stamp) << text;
    }
}

TEST(DateTimeTest, ZonesKeepSummerTime) {
    const int64_t springForward = DateTime(2024, 3, 10, 10).Stamp();
    EXPECT_EQ(ZoneOffset("US/Pacific", springForward - 1), -8 * 3600);
    EXPECT_EQ(ZoneOffset("US/Pacific", springForward), -7 * 3600);
    EXPECT_EQ(ZoneOffset("Asia/Seoul", springForward), 9 * 3600);
    EXPECT_EQ(ZoneOffset("UTC", INT64_MAX), 0);
    for (const auto name : {"", "Moon/Base", "../../etc/passwd"}) EXPECT_FALSE(ZoneOffset(name, 0)) << name;
}

}  // namespace
}  // namespace gh
