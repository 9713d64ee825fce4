#include "features/shop/RefreshTimeController.h"

#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

bool RefreshTimeController::NeedRefreshByType(RefreshType type) const {
    return m_saveData[type] <= QFNetwork::EstimatedCurrentServerTime();
}

void RefreshTimeController::Keep(RefreshType type, int64_t time) {
    UserDataManager::CurrentUserData()->refreshTime->m_saveData.SetItem(type, time);
    UserDataManager::Save();
}

}  // namespace gh
