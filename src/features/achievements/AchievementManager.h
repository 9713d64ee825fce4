#pragma once

#include "engine/base/PerRun.h"

namespace gh {

// Counts the player's deeds towards the achievements.
class AchievementManager {
public:
    static inline bool IsUpdateState = false;  // The state must be fetched again before the next deed counts.
};

inline const ResetAtRunEnd kAchievementManagerReset(AchievementManager::IsUpdateState);

}  // namespace gh
