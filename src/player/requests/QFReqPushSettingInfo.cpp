#include "player/requests/QFReqPushSettingInfo.h"

#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

void QFReqPushSettingInfo::ReqPushSettingInfo(JSONRef json, QFNetResult&) {
    UserDataManager::CurrentUserData()->SetPushData(json);
}

}  // namespace gh
