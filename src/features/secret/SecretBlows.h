#pragma once

#include <cstdint>
#include <vector>

namespace gh::SecretBlows {

inline constexpr int32_t kRounds = 5;  // Every hero strikes once in each.

// Splits the damage of an attack into as many blows as the heroes strike. They vary a little, and the last one takes
// what is left, so that they add up to the whole.
std::vector<int64_t> Split(int64_t damage, int32_t heroes);

}  // namespace gh::SecretBlows
