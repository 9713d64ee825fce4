#pragma once

#include <cstdint>

#include "data/schema/EquipmentRows.h"
#include "net/IProtocol.h"

namespace gh {

// Takes a piece off its wearer, for a price. The selected hero is the one that the hall shows.
struct QFReqEquipmentUNMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, Equipment::EQUIPMENT_TYPE type, int64_t selectedUnitId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
