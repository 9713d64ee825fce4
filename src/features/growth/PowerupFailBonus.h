#pragma once

#include <cstdint>

namespace gh {

// What one failed try with a material of that grade adds to the hero's next chances, in thousandths.
int32_t PowerupFailBonus(int32_t targetQuality, int32_t materialQuality);

}  // namespace gh
