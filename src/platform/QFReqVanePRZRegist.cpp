#include "platform/QFReqVanePRZRegist.h"

#include "app/startup/TitleState.h"
#include "engine/io/StoredPreferences.h"
#include "platform/LoginKeys.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"

namespace gh {

void QFReqVanePRZRegist::MakePacket(JSONObject& json, int64_t use_uid) {
    json.AddField("guest_uid", PlayerInfo::guest_uid);
    json.AddField("candidate_uid", PlayerInfo::candidate_uid);
    json.AddField("use_uid", use_uid);
}

void QFReqVanePRZRegist::ReceivePacket(JSONRef /*json*/, QFNetResult& /*netResult*/) {
    TitleState::isAmbrelLogin = false;
    StoredPreferences::SetInt(LoginKeys::kPromotionState, 1);  // Should the run end now, the next login binds.
    VaneManager::GuestBind();
}

}  // namespace gh
