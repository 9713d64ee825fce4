#include "features/items/requests/LockRequests.h"

#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/GearReplies.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

void Write(JSONObject& json, std::string_view key, int64_t id, int32_t lockState) {
    json.AddField(key, id);
    json.AddField("lock_state", lockState);
}

void Read(JSONRef json, const std::shared_ptr<GearInstance>& gear) {
    if (!gear) return;
    gear->isLock = CommonPacket::Flag(json["lock_state"]);
    GearReplies::TellChanged(gear.get());
}

}  // namespace

void QFReqUnitMissLockSetting::MakePacket(JSONObject& json, int64_t unitId, int32_t lockState) {
    Write(json, "unit_id", unitId, lockState);
}

void QFReqEquipmentMissLockSetting::MakePacket(JSONObject& json, int64_t equipmentId, int32_t lockState) {
    Write(json, "equipment_id", equipmentId, lockState);
}

void QFReqEquipmentMissLockSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    Read(json, EquipmentManager::GetEquipment(json["equipment_id"].Int64(), kAnyOwner));
}

void QFReqRuneMissLockSetting::MakePacket(JSONObject& json, int64_t runeId, int32_t lockState) {
    Write(json, "rune_id", runeId, lockState);
}

void QFReqRuneMissLockSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    Read(json, RuneManager::GetRune(json["rune_id"].Int64(), kAnyOwner));
}

void QFReqCardMissLockSetting::MakePacket(JSONObject& json, int64_t cardId, int32_t lockState) {
    Write(json, "card_id", cardId, lockState);
}

void QFReqCardMissLockSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    Read(json, CardManager::GetCard(json["card_id"].Int64(), kAnyOwner));
}

}  // namespace gh
