#pragma once

#include <cstdint>

namespace gh {

// A kind of enemy, and how many of its models the battle needs.
struct DungeonUnit {
    int32_t unit_rsc_id = 0;
    int32_t max_qty = 0;
    int32_t img_id = 0;
    bool isDoppelganger = false;

    DungeonUnit() = default;
    DungeonUnit(int32_t rscId, int32_t maxQuantity, int32_t imgId, bool doppelganger);  // Image 0 is the kind's own.
};

}  // namespace gh
