#include "standin/player/ServerClock.h"

#include "engine/text/DateTime.h"

namespace gh::StandIn {

std::string DateText(int64_t utc) {
    return DateTime::FromStamp(utc + ZoneOffset(kServerZone, utc).value_or(0)).ToString("yyyy-MM-dd HH:mm:ss");
}

int64_t DayOf(int64_t utc) {
    return (utc + ZoneOffset(kDayZone, utc).value_or(0)) / DateTime::kSecondsPerDay;
}

}  // namespace gh::StandIn
