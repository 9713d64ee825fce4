#pragma once

#include <cstdint>

namespace gh {

// The settings of the black market.
struct BlackMarketInfo {
    int32_t blackmarket_refresh_cost = 0;  // Crystals for new goods ahead of time.
};

}  // namespace gh
