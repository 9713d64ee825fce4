#pragma once

#include <string_view>

namespace gh {

// Before what is not there: an amount of which the player has or has done less, or the hero whom something is for.
inline constexpr std::string_view kTooLittle = "[#FF9480]";

}  // namespace gh
