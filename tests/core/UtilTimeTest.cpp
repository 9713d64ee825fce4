#include "core/UtilTime.h"

#include <gmock/gmock.h>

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

}  // namespace
}  // namespace gh::Util
