#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace gh {

// The sum, held at the ends of its range. For amounts that the server names.
constexpr int32_t SaturatingAdd(int32_t a, int32_t b) {
    using Limits = std::numeric_limits<int32_t>;
    return static_cast<int32_t>(std::clamp<int64_t>(int64_t{a} + b, Limits::min(), Limits::max()));
}

}  // namespace gh
