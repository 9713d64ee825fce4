#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gh::StandIn {

inline constexpr std::string_view kServerZone = "Asia/Seoul";  // Replies tell the time of this zone.
inline constexpr std::string_view kDayZone = "US/Pacific";     // The player's day ends at this zone's midnight.

std::string DateText(int64_t utc);  // As replies write a moment.
int64_t DayOf(int64_t utc);         // The number of the player's day.

}  // namespace gh::StandIn
