#include "features/equipment/requests/QFReqEquipmentMount.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/GearReplies.h"
#include "net/replies/Gear.h"

namespace gh {

void QFReqEquipmentMount::MakePacket(JSONObject& json, int64_t unitId, int64_t equipmentId) {
    json.AddField("unit_id", unitId);
    json.AddField("equipment_id", equipmentId);
}

void QFReqEquipmentMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto piece = EquipmentManager::GetEquipment(json["equipment_id"].Int64(), kAnyOwner);
    const auto hero = GearReplies::OwnHero(json["unit_id"].Int64());
    if (hero) {
        if (const auto worn = hero->GetEquipment(json["equipment_type"].Enum<Equipment::EQUIPMENT_TYPE>()))
            hero->SetEquipment(worn, false);
        if (piece) hero->SetEquipment(piece, true);
    }
    CommonPacket::ParserSub__delete_sub_equipment_list(json["delete_equipment_list"]);
    CommonPacket::ParserSub__delete_sub_jewel_list(json["delete_jewel_list"]);
    if (hero) UnitManager::UpdateUnitLog(*hero);

    GearReplies::TellMounted(true, piece.get());
    GearReplies::RunHallAction();
}

}  // namespace gh
