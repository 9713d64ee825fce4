#pragma once

#include <cstdint>

#include "features/events/UserEventStat.h"

namespace gh {

// What it costs to have new summon missions before their time: so many crystals, or so many diamonds. The fewer days
// are left, the less it is.
struct SummonMissionPrice {
    int32_t crystals = 0, diamonds = 0;

    static SummonMissionPrice For(int64_t secondsLeft) {
        constexpr int32_t kPeriod = 30, kMost = 3099, kStep = 100, kCrystalsForDiamond = 10;
        const int32_t gone = kPeriod - UserEventStat::GetTimeToDays(secondsLeft);
        const int32_t crystals = (kMost - 3 * gone * gone) / kStep * kStep;
        return {crystals, crystals / kCrystalsForDiamond};
    }
};

}  // namespace gh
