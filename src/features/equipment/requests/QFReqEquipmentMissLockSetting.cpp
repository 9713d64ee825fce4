#include "features/equipment/requests/QFReqEquipmentMissLockSetting.h"

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/GearReplies.h"

namespace gh {

void QFReqEquipmentMissLockSetting::MakePacket(JSONObject& json, int64_t equipmentId, int32_t lockState) {
    json.AddField("equipment_id", equipmentId);
    json.AddField("lock_state", lockState);
}

void QFReqEquipmentMissLockSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    GearReplies::ReadLock(EquipmentManager::GetEquipment(json["equipment_id"].Int64(), kAnyOwner).get(), json);
}

}  // namespace gh
