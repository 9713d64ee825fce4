#pragma once

#include <cstdint>

namespace gh {

class ScreenPart;

// The player's points towards a summon of an advanced hero, and what has just been added to them. Without any added,
// it is hidden. The gauge is the part "SummonPointGauge" of the screen.
void ShowSummonPointGauge(const ScreenPart& screen, int32_t points, int32_t added);

}  // namespace gh
