#include "core/UtilTime.h"

#include "core/ServerClockTest.h"

namespace gh::Util {
namespace {

TEST(UtilTime, StampsAreReadAsPlainDates) {
    EXPECT_EQ(StringToTimeStamp("1970-01-02 00:00:00"), 86400);
    EXPECT_EQ(StringToTimeStamp("0000-00-00 00:00:00"), -1);
    EXPECT_EQ(StringFromDateTime(3661), "1970-01-01 1:01:01");
    EXPECT_EQ(StringFromDateTimeNotSec(-1), "1969-12-31");
    for (auto [stamp, left] : {std::pair{0, 86400}, {86399, 1}, {-1, 1}}) {
        EXPECT_EQ(GetRemainTimeToTodayMidnight(stamp), left);
    }
    for (auto [date, days] : {std::pair{"2024-01-31 14:59:59", 31}, {"2024-01-31 15:00:00", 29}, {"2023-12-15", 31}}) {
        EXPECT_EQ(GetLastDayOfMonth(StringToTimeStamp(date)), days) << date;
    }
}

TEST_F(ServerClockTest, MidnightIsThatOfTheLocalServerZone) {
    const struct {
        const char* utc;
        int hoursBehind;
        const char *midnight, *nextQuarter;
    } cases[] = {{"2024-01-10 04:00:00", 8, "2024-01-10 00:00:00", "2024-01-10 00:00:00"},
                 {"2024-07-10 17:00:00", 7, "2024-07-11 00:00:00", "2024-07-10 16:00:00"}};
    for (const auto& [utc, hoursBehind, midnight, nextQuarter] : cases) {
        SetUtc(utc);
        EXPECT_EQ(TimeStampByTimeZone(), 9 * 3600);
        EXPECT_EQ(LocalTimeStampByTimeZone(), -hoursBehind * 3600);
        EXPECT_EQ(GetTimestampOfTodayMidnight(), Stamp(midnight));
        EXPECT_EQ(GetLocalTimeOfNextQuarterTimeOrMidNight(), Stamp(nextQuarter));
    }
    // The local 10 July began at four in the afternoon in Seoul.
    EXPECT_FALSE(IsTimeStampToTodayMidnight(Stamp("2024-07-10 15:59:59")));
    EXPECT_TRUE(IsTimeStampToTodayMidnight(Stamp("2024-07-10 16:00:00")));
    EXPECT_TRUE(IsTimeStampToTodayMidnight(Stamp("2025-01-01 00:00:00")));

    // On the first day of the summer time, the last hour before it is still yesterday's.
    SetUtc("2024-03-10 20:00:00");
    EXPECT_FALSE(IsTimeStampToTodayMidnight(Stamp("2024-03-10 16:30:00")));

    QFServerManager::LocalServerTimeZoneID = "";
    EXPECT_EQ(LocalTimeStampByTimeZone(), 0);
}

}  // namespace
}  // namespace gh::Util
