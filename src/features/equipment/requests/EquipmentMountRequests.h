#pragma once

#include <cstdint>

#include "data/schema/EquipmentRows.h"
#include "net/IProtocol.h"

namespace gh {

// Puts a piece on a hero, in the place of the one of its type. A piece that another hero wears is taken off first.
struct QFReqEquipmentMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int64_t equipmentId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Takes a piece off its wearer, for a price. The selected hero is the one that the hall shows.
struct QFReqEquipmentUNMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, Equipment::EQUIPMENT_TYPE type, int64_t selectedUnitId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
