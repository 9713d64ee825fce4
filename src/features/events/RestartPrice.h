#pragma once

#include <cstdint>

#include "features/events/UserEventStat.h"

namespace gh {

// What it costs to begin an event anew before its time: so many crystals, or so many diamonds. The fewer days are left,
// the less it is.
struct RestartPrice {
    static constexpr int32_t kUsual = 3000;

    int32_t crystals = 0, diamonds = 0;

    static RestartPrice For(int64_t secondsLeft, int32_t most = kUsual) {
        constexpr int32_t kPeriod = 30, kStep = 100, kCrystalsForDiamond = 10;
        const int32_t gone = kPeriod - UserEventStat::GetTimeToDays(secondsLeft);
        const int32_t crystals = (most - 3 * gone * gone + kStep - 1) / kStep * kStep;
        return {crystals, crystals / kCrystalsForDiamond};
    }
};

}  // namespace gh
