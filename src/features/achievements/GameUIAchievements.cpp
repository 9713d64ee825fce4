#include "features/achievements/GameUIAchievements.h"

#include "core/RefreshInstanceManager.h"
#include "features/achievements/AchievementManager.h"

namespace gh {

void GameUI::RefreshAchievementCallback(const std::shared_ptr<RefreshInstance>& inst) {
    constexpr int64_t kDay = 24 * 60 * 60;
    AchievementManager::IsUpdateState = true;
    RefreshInstanceManager::UpdateInstance(inst->strID, inst->nRefreshTime + kDay, inst->callback, inst->nType,
                                           inst->nTimeZone);
}

}  // namespace gh
