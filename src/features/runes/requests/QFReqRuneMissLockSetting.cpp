#include "features/runes/requests/QFReqRuneMissLockSetting.h"

#include "features/items/GearReplies.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"

namespace gh {

void QFReqRuneMissLockSetting::MakePacket(JSONObject& json, int64_t runeId, int32_t lockState) {
    json.AddField("rune_id", runeId);
    json.AddField("lock_state", lockState);
}

void QFReqRuneMissLockSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    GearReplies::ReadLock(RuneManager::GetRune(json["rune_id"].Int64(), kAnyOwner).get(), json);
}

}  // namespace gh
