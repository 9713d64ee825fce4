#pragma once

#include <string_view>

namespace gh {

// Before an amount: the player has less than that, or has done less.
inline constexpr std::string_view kTooLittle = "[#FF9480]";

}  // namespace gh
