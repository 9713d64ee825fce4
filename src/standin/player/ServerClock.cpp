/*
 * Turns UTC seconds into the clock time of a zone and back, taking a zone without a known offset
 * as UTC.
 */
#include "standin/player/ServerClock.h"

#include "engine/base/PerRun.h"

namespace gh::StandIn {
namespace {

const ResetAtRunEnd resetWorld(dayZone);

}  // namespace

DateTime TimeIn(std::string_view zone, int64_t utc) {
    return DateTime::FromStamp(utc + ZoneOffset(zone, utc).value_or(0));
}

int64_t UtcOf(std::string_view zone, DateTime time) {
    // The first offset is looked up as if the clock time were UTC; the second, at the moment this
    // gives, corrects it near a clock change.
    const int64_t nearby = time.Stamp() - ZoneOffset(zone, time.Stamp()).value_or(0);
    return time.Stamp() - ZoneOffset(zone, nearby).value_or(0);
}

std::string DateText(int64_t utc) {
    return TimeIn(kServerZone, utc).ToString("yyyy-MM-dd HH:mm:ss");
}

int64_t DayOf(int64_t utc) {
    return TimeIn(dayZone, utc).Stamp() / DateTime::kSecondsPerDay;
}

}  // namespace gh::StandIn
