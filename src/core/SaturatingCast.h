#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

namespace gh {

// The number cut toward zero and held at the ends of the range; 0 for what is no number. For prices from formulas.
inline int32_t SaturatingCast(double number) {
    using Limits = std::numeric_limits<int32_t>;
    return std::isnan(number) ? 0 : static_cast<int32_t>(std::clamp<double>(number, Limits::min(), Limits::max()));
}

}  // namespace gh
