#pragma once

#include <cstdint>

namespace gh {

// Gives the difficulties the numbers from which StoryPlace computes ids and positions.
enum class DungeonDifficult : int32_t { None = -1, Normal, Hard, Hell };

}  // namespace gh
