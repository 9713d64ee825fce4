#pragma once

#include <cstdint>

#include "data/schema/QuestRows.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/achievements/AchievementInstance.h"

namespace gh {

// Counts the player's deeds towards the achievements.
class AchievementManager {
public:
    static inline bool IsUpdateState = false;  // The state must be fetched again before the next deed counts.

    static bool IsExistNewAchievement() {
        Pending("AchievementManager::IsExistNewAchievement");
        return false;
    }
    static void DoAchievement(Achievement::PURPOSE_TYPE purpose, int32_t quantity) {
        Pending("AchievementManager::DoAchievement", purpose, quantity);
    }
    static int32_t GetNormalAchievementCompltedCnt(Achievement::PURPOSE_TYPE purpose) {
        Pending("AchievementManager::GetNormalAchievementCompltedCnt", purpose);
        return 0;
    }
    static AchievementInstance* GetAchievementByType(
        Achievement::PURPOSE_TYPE purpose);  // The first that is open, or none.
    static AchievementInstance* GetAchievementByRscId(int32_t id);
    static void UpdateManager() { Pending("AchievementManager::UpdateManager"); }
    static void CheckAndSynchronizeNormalAchievement() {
        Pending("AchievementManager::CheckAndSynchronizeNormalAchievement");
    }
};

inline const ResetAtRunEnd kAchievementManagerReset(AchievementManager::IsUpdateState);

}  // namespace gh
