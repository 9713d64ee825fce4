#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace gh {

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A Gregorian date with a time of day, to the second, in the years 1 to 9999. It knows no zone: which clock it
// belongs to is the caller's matter.
class DateTime {
public:
    static constexpr int64_t kSecondsPerDay = 86400;

    DateTime() = default;  // 1970-01-01 00:00:00
    // Throws ArgumentError when there is no such day or time.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    // From seconds since 1970. A stamp outside the calendar gives its first or last moment.
    static DateTime FromStamp(int64_t stamp);
    // Year, month and day parted by "-", "/" or ".", then optionally a blank or "T" and "H:mm", "H:mm:ss" or
    // "H:mm:ss.fff". A fraction goes to the nearest second, a half to the even one.
    static std::optional<DateTime> TryParse(std::string_view text);
    static int DaysInMonth(int year, int month);

    int64_t Stamp() const { return stamp_; }
    int Year() const;
    int Month() const;  // from 1
    int Day() const;    // from 1
    int Hour() const { return SecondOfDay() / 3600; }
    int Minute() const { return SecondOfDay() / 60 % 60; }
    int Second() const { return SecondOfDay() % 60; }
    int SecondOfDay() const;
    DayOfWeek Weekday() const;
    int DayOfYear() const;  // from 1

    DateTime Date() const { return AddSeconds(-SecondOfDay()); }
    DateTime AddSeconds(int64_t seconds) const;
    DateTime AddDays(int days) const { return AddSeconds(days * kSecondsPerDay); }

    // The letters y, M, d, H, m and s stand for the parts, with at least as many digits as the letter is repeated
    // ("yy" is the year of the century); everything else is copied: "yyyy-MM-dd H:mm:ss".
    std::string ToString(std::string_view pattern) const;

    auto operator<=>(const DateTime&) const = default;
    int64_t operator-(DateTime earlier) const { return stamp_ - earlier.stamp_; }  // seconds

private:
    int64_t stamp_ = 0;
};

// Seconds by which a named zone ("Asia/Seoul", "US/Pacific") is ahead of UTC at that instant, summer time included.
// None for a name that the system does not know.
std::optional<int32_t> ZoneOffset(std::string_view zoneName, int64_t utcStamp);

}  // namespace gh
