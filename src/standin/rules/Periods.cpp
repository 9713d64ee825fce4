#include "standin/rules/Periods.h"

#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

DateTime NextMonth(DateTime month) {
    return month.AddDays(DateTime::DaysInMonth(month.Year(), month.Month()));
}

}  // namespace

Period PeriodOf(Package::PeriodType type, int64_t now) {
    using enum Package::PeriodType;
    const DateTime today = TimeIn(dayZone, now).Date();
    const DateTime month = today.AddDays(1 - today.Day()), middle = month.AddDays(15);
    const auto from = [](DateTime open, DateTime close) { return Period{UtcOf(dayZone, open), UtcOf(dayZone, close)}; };
    switch (type) {
        case Always: return from(DateTime(2020, 1, 1), DateTime(2099, 1, 1));
        case FirstOfHalfMonth: return from(month, middle);
        case SecondOfHalfMonth: return from(middle, NextMonth(month));
        case Monthly:
        case FromAdmin: return from(month, NextMonth(month));
        case FromMondayToSunday: {
            const DateTime monday = today.AddDays(-(static_cast<int>(today.Weekday()) + 6) % 7);
            return from(monday, monday.AddDays(7));
        }
        case Daily:
        case DailyAfterUnlimited: return from(today, today.AddDays(1));
        case NotSale: break;
    }
    return {};
}

}  // namespace gh::StandIn
