#include "features/social/requests/QFReqFriendUnitInfo.h"

#include "features/social/UserDB.h"
#include "net/QFNetResult.h"

namespace gh {

void QFReqFriendUnitInfo::MakePacket(JSONObject& json, int64_t friendUserId, int64_t friendUnitId) {
    json.AddField("friend_user_id", friendUserId);
    json.AddField("friend_unit_id", friendUnitId);
}

void QFReqFriendUnitInfo::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const int64_t userId = netResult.RequestJSONData()["reqdata"]["friend_user_id"].Int64();
    const auto owner = UserDB::Instance().GetMyServer(userId, false);
    if (!owner) return;
    owner->SetGearByJSON(json);
    owner->SetUnitByJson(json["unit"], false);
}

}  // namespace gh
