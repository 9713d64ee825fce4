#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/text/DateTime.h"

namespace gh::StandIn {

inline constexpr std::string_view kServerZone = "Asia/Seoul";  // Replies tell the time of this zone.
inline constexpr std::string_view kDayZone = "US/Pacific";     // The player's day ends at this zone's midnight.

DateTime TimeIn(std::string_view zone, int64_t utc);  // What the zone's clocks show then.
int64_t UtcOf(std::string_view zone, DateTime time);  // When the zone's clocks show that.

std::string DateText(int64_t utc);  // As replies write a moment.
int64_t DayOf(int64_t utc);         // The number of the player's day.

}  // namespace gh::StandIn
