#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/text/DateTime.h"

namespace gh::StandIn {

inline constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

inline constexpr std::string_view kServerZone = "Asia/Seoul";  // Replies tell the time of this zone.
// The player's day ends at the midnight of this one. Worlds differ in it: change it before anybody logs in.
inline std::string_view dayZone = "US/Pacific";

DateTime TimeIn(std::string_view zone, int64_t utc);  // What the zone's clocks show then.
int64_t UtcOf(std::string_view zone, DateTime time);  // When the zone's clocks show that.

std::string DateText(int64_t utc);  // As replies write a moment.
int64_t DayOf(int64_t utc);         // The number of the player's day.

}  // namespace gh::StandIn
