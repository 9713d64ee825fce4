/*
 * Does calendar arithmetic on one number, the seconds since 1970. Dates given in parts or as text
 * pass through StampOf, which checks them and makes the number; the parts are worked out from it
 * again when asked for. Shifts in time go through AddSeconds, which keeps the number within the
 * calendar's limits.
 */
#include "engine/text/DateTime.h"

#include <algorithm>
#include <chrono>

#include "engine/base/Error.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

namespace chrono = std::chrono;

constexpr int64_t kFirstStamp = -62135596800;  // 0001-01-01 00:00:00
constexpr int64_t kLastStamp = 253402300799;   // 9999-12-31 23:59:59

chrono::sys_days DayOf(int64_t stamp) {
    // Rounds down, not towards zero: stamp -1 belongs to 1969-12-31, where a plain division would
    // give 1970-01-01.
    return chrono::floor<chrono::days>(chrono::sys_seconds(chrono::seconds(stamp)));
}

bool Within(int value, int lowest, int highest) {
    return value >= lowest && value <= highest;
}

std::optional<int64_t> StampOf(int year, int month, int day, int hour, int minute, int second) {
    // The order matters: DaysInMonth throws for a month outside 1 to 12, so the month is tested
    // before it is called.
    const bool exists = Within(year, 1, 9999) && Within(month, 1, 12) &&
                        Within(day, 1, DateTime::DaysInMonth(year, month)) && Within(hour, 0, 23) &&
                        Within(minute, 0, 59) && Within(second, 0, 59);
    if (!exists) return {};
    const chrono::sys_days date = chrono::year(year) / month / day;
    // For 2000-01-01 the day count is 10957, which gives 946684800 at midnight.
    return date.time_since_epoch().count() * DateTime::kSecondsPerDay + hour * 3600 + minute * 60 + second;
}

bool TakeOneOf(std::string_view& text, std::string_view characters) {
    if (text.empty() || characters.find(text.front()) == std::string_view::npos) return false;
    text.remove_prefix(1);
    return true;
}

std::string_view TakeDigits(std::string_view& text) {
    const auto digits = text.substr(0, text.find_first_not_of("0123456789"));
    text.remove_prefix(digits.size());
    return digits;
}

// Without digits it answers a number that is no part of any date.
int TakeNumber(std::string_view& text) {
    // The -1 fails the range checks in StampOf, so TryParse can read on without testing each
    // piece.
    return TryParseNumber<int32_t>(TakeDigits(text)).value_or(-1);
}

int TakeNumberAfter(std::string_view& text, std::string_view separators) {
    return TakeOneOf(text, separators) ? TakeNumber(text) : -1;
}

bool RoundsUp(std::string_view decimals, int64_t whole) {
    // Without trailing zeros, digit texts compare like the fractions they stand for: "49" < "5" <
    // "51". So "500" is an exact half, which moves 11 to 12 but leaves 10, and an empty text does
    // not round up.
    decimals = Strings::TrimEnd(decimals, "0");
    return decimals == "5" ? whole % 2 != 0 : decimals > "5";
}

std::optional<int> PartNamed(char letter, size_t repeats, DateTime time) {
    switch (letter) {
        case 'y': return repeats <= 2 ? time.Year() % 100 : time.Year();
        case 'M': return time.Month();
        case 'd': return time.Day();
        case 'H': return time.Hour();
        case 'm': return time.Minute();
        case 's': return time.Second();
        default: return {};
    }
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    const auto stamp = StampOf(year, month, day, hour, minute, second);
    if (!stamp)
        throw ArgumentError(Format("there is no {0}-{1}-{2} {3}:{4}:{5}", year, month, day, hour, minute, second));
    stamp_ = *stamp;
}

DateTime DateTime::FromStamp(int64_t stamp) {
    // Starting from stamp 0 brings in the clamping of AddSeconds.
    return DateTime().AddSeconds(stamp);
}

std::optional<DateTime> DateTime::TryParse(std::string_view text) {
    text = Strings::Trim(text);
    const int year = TakeNumber(text);
    const int month = TakeNumberAfter(text, "-/.");
    const int day = TakeNumberAfter(text, "-/.");
    int hour = 0, minute = 0, second = 0;
    std::string_view decimals;
    // Once this separator is found, hour and minute are required, since a missing one becomes -1.
    // The text was trimmed before, so a trailing blank does not count as a separator.
    if (TakeOneOf(text, " T")) {
        text = Strings::TrimStart(text);
        hour = TakeNumber(text);
        minute = TakeNumberAfter(text, ":");
        if (TakeOneOf(text, ":")) {
            second = TakeNumber(text);
            if (TakeOneOf(text, ".")) decimals = TakeDigits(text);
        }
        TakeOneOf(text, "Z");
    }
    const auto stamp = StampOf(year, month, day, hour, minute, second);
    if (!stamp || !text.empty()) return {};
    // Minutes have an even number of seconds, so the stamp is odd exactly when its second is.
    // Rounding up carries into the minute or day by itself, and stops at the calendar's last
    // second.
    return FromStamp(*stamp + RoundsUp(decimals, *stamp));
}

int DateTime::DaysInMonth(int year, int month) {
    if (!Within(month, 1, 12)) throw ArgumentError(Format("there is no month {0}", month));
    return int(unsigned((chrono::year(year) / month / chrono::last).day()));
}

int DateTime::Year() const {
    return int(chrono::year_month_day(DayOf(stamp_)).year());
}

int DateTime::Month() const {
    return int(unsigned(chrono::year_month_day(DayOf(stamp_)).month()));
}

int DateTime::Day() const {
    return int(unsigned(chrono::year_month_day(DayOf(stamp_)).day()));
}

int DateTime::SecondOfDay() const {
    // Counting from the first midnight of the calendar keeps the remainder from being negative:
    // stamp -1 gives 86399, which is 23:59:59.
    return int((stamp_ - kFirstStamp) % kSecondsPerDay);
}

DayOfWeek DateTime::Weekday() const {
    // Both count from Sunday as 0, so the order of the enumerators must stay.
    return DayOfWeek(chrono::weekday(DayOf(stamp_)).c_encoding());
}

int DateTime::DayOfYear() const {
    return int((*this - DateTime(Year(), 1, 1)) / kSecondsPerDay) + 1;
}

DateTime DateTime::AddSeconds(int64_t seconds) const {
    DateTime moved = *this;
    // The step is clamped, not the sum, so even the largest int64_t cannot overflow.
    moved.stamp_ += std::clamp(seconds, kFirstStamp - stamp_, kLastStamp - stamp_);
    return moved;
}

std::string DateTime::ToString(std::string_view pattern) const {
    std::string text;
    while (!pattern.empty()) {
        const auto run = pattern.substr(0, pattern.find_first_not_of(pattern.front()));
        const auto part = PartNamed(run.front(), run.size(), *this);
        // The run's length becomes a picture of zeros: for hour 7, "H" gives "7" and "HH" gives
        // "07".
        text += part ? FormatValue(*part, std::string(run.size(), '0')) : std::string(run);
        pattern.remove_prefix(run.size());
    }
    return text;
}

}  // namespace gh
