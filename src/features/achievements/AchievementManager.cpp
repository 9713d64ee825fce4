#include "features/achievements/AchievementManager.h"

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "features/achievements/AchievementInstance.h"

namespace gh {

AchievementInstance* AchievementManager::GetAchievementByType(Achievement::PURPOSE_TYPE purpose) {
    for (const auto& [id, achievement] : Game::achievementInstanceDic()) {
        const Achievement* row = achievement->RSC();
        if (row && row->type == static_cast<int32_t>(purpose) && achievement->locked == 0) return achievement.get();
    }
    return nullptr;
}

AchievementInstance* AchievementManager::GetAchievementByRscId(int32_t id) {
    for (const auto& [key, achievement] : Game::achievementInstanceDic()) {
        if (achievement->rsc_id == id) return achievement.get();
    }
    return nullptr;
}

}  // namespace gh
