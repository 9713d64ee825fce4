#pragma once

#include <cstdint>

namespace gh {

class GameObject;

// The missions that are achieved on a floor of the tower, as filled stars: "star_1" to "star_4", or "star_Empty1" to
// "star_Empty4" in their places. A state of -1, without a record, is like 0.
void ShowTowerStars(GameObject& grade, int32_t clearState);

}  // namespace gh
