#pragma once

#include <string>
#include <vector>

namespace gh {

// Texts that lie on each other, that the screen's edge cuts, that touch the ends of their button, or that are hard to
// read because they are below 20 units, squeezed by more than 15 %, too much like what lies behind them (FaintTexts.h),
// or hold a number like 12000 without separators; controls that the screen's edge cuts; and panels that let touches
// through between their controls. Each is told in a line.
std::vector<std::string> Blemishes();

}  // namespace gh
