#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// What screens show of the time that is left. Durations are seconds. A coloured clock face begins with the tag
// limitColor while the duration is below limitTime, and with white otherwise.
namespace gh::Util {

// --- One unit in the player's language: months of 31 days, days, hours or minutes; never less than one minute
// Rounded to the nearest. With isFullyIn24Hour, less than a day is a coloured "05:06:07".
std::string TimeStampToTimeString(int64_t duration, bool isFullyIn24Hour = false, int32_t limitTime = 0,
                                  std::string_view limitColor = {});
std::string TimeStampToTimeStringCeilling(int64_t duration);  // Rounded up, except the months.
std::string TimeStampToTimeStringTruncate(int64_t duration);
// From one day up, the calendar days to the goal, a UTC stamp. Below, one unit or a coloured "05:06".
std::string TimeStampToDDayTimeStringByLocalTime(int64_t goal, int64_t duration, bool isFullyIn24Hour,
                                                 int32_t limitTime, std::string_view limitColor);
// Whole days from one day up, else "05:06:07".
std::string RemainTimeDaysAndTime(int32_t seconds);
// The number of the largest whole unit without its word; at least 1.
std::string TimeStringToTime(int32_t seconds);

// --- All units, each but the days behind a blank: "1 day 5 hours 7 seconds"
std::string TimeStempToTimeStringAllTime(int64_t duration);

// --- Clock faces, here of one day, 5 hours, 6 minutes and 7 seconds
std::string TimeStampToFullyTimeString(int64_t duration);     // "05:06:07"
std::string TimeStampToFullyTimeStringDay(int64_t duration);  // "29:06:07"
// A coloured "29:06:07".
std::string TimeStampToFullyTimeStringOver24Hours(int64_t duration, int32_t limitTime, std::string_view limitColor);
std::string TimeStampToTimeStringWithoutSeconds(int64_t duration);  // "05:06"; a few seconds are "00:01"
std::string GetRemainTimeUnderMinutes(int32_t remainTime);          // "1746:07"
std::string GetRemainTime(int32_t sec);                             // "1:5:6:7"
std::string GetRemainTimeOnlyTime(int32_t sec);                     // "5:6:7"

}  // namespace gh::Util
