#include "features/equipment/requests/EquipmentMountRequests.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/GearReplies.h"
#include "net/QFNetResult.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"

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

void QFReqEquipmentUNMount::MakePacket(JSONObject& json, int64_t unitId, Equipment::EQUIPMENT_TYPE type,
                                       int64_t selectedUnitId) {
    json.AddField("unit_id", unitId);
    json.AddField("equipment_type", type);
    json.AddField("select_unit_id", selectedUnitId);
}

void QFReqEquipmentUNMount::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const int64_t selected = netResult.GetJsonDataObj()["select_unit_id"].Int64();
    const auto hero = GearReplies::OwnHero(json["unit_id"].Int64());
    const auto piece = hero ? hero->GetEquipment(json["equipment_type"].Enum<Equipment::EQUIPMENT_TYPE>()) : nullptr;
    if (piece) hero->SetEquipment(piece, false);
    CommonPacket::ReadGoodsState(json);
    if (hero) UnitManager::UpdateUnitLog(*hero);

    if (hero && hero->id == selected) {
        GearReplies::TellMounted(false, piece.get());
    } else if (auto* tab = ShownSubTab<EquipmentTabPanel>()) {
        tab->UnMountOtherUnit(piece);
    }
    GearReplies::RunHallAction();
}

}  // namespace gh
