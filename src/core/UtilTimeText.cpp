/*
 * Writes durations in seconds as localized units or as clock text. OneUnit picks the largest unit
 * that fits, and its callers differ in the rounding they hand it. TimeStampToFullyTimeStringDay is
 * the base of several clock forms, which cut off whole days or put a colour tag in front. The
 * countdown in days goes by calendar dates, not by the length of the duration.
 */
#include "core/UtilTimeText.h"

#include <algorithm>

#include "core/UtilTime.h"
#include "engine/base/Math.h"
#include "engine/text/Format.h"
#include "net/QFNetwork.h"
#include "ui/LocalizedText.h"

namespace gh::Util {
namespace {

constexpr int32_t kMinute = 60;
constexpr int32_t kHour = 60 * kMinute;
constexpr int32_t kDay = 24 * kHour;
constexpr int32_t kMonth = 31 * kDay;

using Rounding = int (*)(double);

// The unit is chosen before rounding, so a result can reach the size of the next unit: 3599
// seconds rounded to nearest are 60 minutes, not 1 hour.
std::string OneUnit(int64_t duration, Rounding round, Rounding roundMonths) {
    const auto seconds = static_cast<double>(duration);
    if (duration >= kMonth) return LocalizedText::Get("Common_Months", roundMonths(seconds / kMonth));
    if (duration >= kDay) return LocalizedText::Get("Common_Days", round(seconds / kDay));
    if (duration >= kHour) return LocalizedText::Get("Common_Hours", round(seconds / kHour));
    if (duration >= kMinute) return LocalizedText::Get("Common_Minute", round(seconds / kMinute));
    // Whatever is below a minute reads as 1, zero and negative durations included.
    return LocalizedText::Get("Common_Minute", "1");
}

std::string ColorTag(int64_t duration, int32_t limitTime, std::string_view limitColor) {
    // A duration equal to limitTime is still white.
    return std::string(duration < limitTime ? limitColor : "[#ffffff]");
}

int32_t CalendarDaysUntil(int64_t utcGoal) {
    // The goal is in UTC, but OnLocalServerClock expects the server clock, so the server's offset
    // is added first.
    const DateTime goal = TimeStampToDateTime(OnLocalServerClock(utcGoal + TimeStampByTimeZone()));
    // Counts midnights crossed: at 20:00 a goal 30 hours ahead falls at 02:00 two dates later and
    // gives 2. Goals already past give 0.
    const int64_t days = (goal.Date() - QFNetwork::LocalServerDateTimeWithTimeZone().Date()) / kDay;
    return std::max(static_cast<int32_t>(days), 0);
}

}  // namespace

std::string TimeStampToTimeString(int64_t duration, bool isFullyIn24Hour, int32_t limitTime,
                                  std::string_view limitColor) {
    // The limit and its colour matter only in this branch; the unit texts carry no tag.
    if (isFullyIn24Hour && duration < kDay) {
        return ColorTag(duration, limitTime, limitColor) + TimeStampToFullyTimeString(duration);
    }
    return OneUnit(duration, RoundToInt, RoundToInt);
}

std::string TimeStampToTimeStringCeilling(int64_t duration) {
    // Months are cut while smaller units round up: 25 hours give 2 days, but 40 days give 1 month.
    return OneUnit(duration, CeilToInt, TruncateToInt);
}

std::string TimeStampToTimeStringTruncate(int64_t duration) {
    return OneUnit(duration, TruncateToInt, TruncateToInt);
}

std::string TimeStampToDDayTimeStringByLocalTime(int64_t goal, int64_t duration, bool isFullyIn24Hour,
                                                 int32_t limitTime, std::string_view limitColor) {
    if (duration >= kDay) return LocalizedText::Get("Common_D_Day", CalendarDaysUntil(goal));
    if (!isFullyIn24Hour) return TimeStampToTimeString(duration);
    return ColorTag(duration, limitTime, limitColor) + TimeStampToTimeStringWithoutSeconds(duration);
}

std::string RemainTimeDaysAndTime(int32_t seconds) {
    return seconds >= kDay ? LocalizedText::Get("Common_Days", seconds / kDay) : TimeStampToFullyTimeStringDay(seconds);
}

std::string TimeStringToTime(int32_t seconds) {
    // Runs from the largest unit down and returns the bare number, so 7300 seconds give "2" with
    // no word for hours.
    for (const int32_t unit : {kDay, kHour, kMinute}) {
        if (seconds >= unit) return std::to_string(seconds / unit);
    }
    return "1";
}

std::string TimeStempToTimeStringAllTime(int64_t duration) {
    const auto seconds = static_cast<int32_t>(duration);
    // Keeps the rest of a negative duration at 0, so that it reads as 0 seconds.
    const int32_t rest = std::max(0, seconds % kDay);
    std::string text;
    if (seconds >= kDay) text = LocalizedText::Get("Common_Days", seconds / kDay);
    if (rest >= kHour) text += " " + LocalizedText::Get("Common_Hours", rest / kHour);
    if (rest % kHour >= kMinute) text += " " + LocalizedText::Get("Common_Minute", rest % kHour / kMinute);
    return text + " " + LocalizedText::Get("Common_Sec", rest % kMinute);
}

std::string TimeStampToFullyTimeString(int64_t duration) {
    // Whole days are dropped: 90061 seconds give "01:01:01".
    return TimeStampToFullyTimeStringDay(duration % kDay);
}

std::string TimeStampToFullyTimeStringDay(int64_t duration) {
    // Hours are not wrapped at a day, so 90061 seconds give "25:01:01".
    return Format("{0:00}:{1:00}:{2:00}", duration / kHour, duration % kHour / kMinute, duration % kMinute);
}

std::string TimeStampToFullyTimeStringOver24Hours(int64_t duration, int32_t limitTime, std::string_view limitColor) {
    return ColorTag(duration, limitTime, limitColor) + TimeStampToFullyTimeStringDay(duration);
}

std::string TimeStampToTimeStringWithoutSeconds(int64_t duration) {
    int64_t rest = duration % kDay;
    // The last 1 to 59 seconds show as "00:01", so that a running countdown does not read "00:00"
    // early.
    if (rest > 0 && rest < kMinute) rest = kMinute;
    return Format("{0:00}:{1:00}", rest / kHour, rest % kHour / kMinute);
}

std::string GetRemainTimeUnderMinutes(int32_t remainTime) {
    // Minutes run on past 59: 3661 seconds give "61:01".
    return Format("{0:00}:{1:00}", remainTime / kMinute, remainTime % kMinute);
}

std::string GetRemainTime(int32_t sec) {
    // Days lead and no part is padded: 90061 seconds give "1:1:1:1".
    return Format("{0}:{1}", sec / kDay, GetRemainTimeOnlyTime(sec));
}

std::string GetRemainTimeOnlyTime(int32_t sec) {
    return Format("{0}:{1}:{2}", sec % kDay / kHour, sec % kHour / kMinute, sec % kMinute);
}

}  // namespace gh::Util
