#include "player/requests/QFReqPushSetting.h"

#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

void QFReqPushSetting::MakePacket(JSONObject& json) {
    UserDataManager::CurrentUserData()->GetPushData(json);
}

void QFReqPushSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    UserData& preferences = *UserDataManager::CurrentUserData();
    preferences.SetPushData(json);
    preferences.RescheduleLocalPushes();
}

}  // namespace gh
