#include "features/guides/GameGuideNoti.h"

#include "player/UserDataManager.h"

namespace gh {

void GameGuideNoti::Save(int32_t guideCategory) {
    if (IsNotied(guideCategory)) return;
    m_saveData.push_back(guideCategory);
    UserDataManager::Save();
}

}  // namespace gh
