#pragma once

#include <cstdint>
#include <span>

#include "features/achievements/AchievementManager.h"

namespace gh {

// Counts the rank that a league has rewarded for the player's goals. `feats` are those of the first groups, from the
// best down: who was the first was also among the first ten, and so on.
void AchieveRank(int32_t rank, int32_t group, std::span<const AchievementManager::Purpose> feats);

}  // namespace gh
