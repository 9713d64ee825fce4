#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// One attempt to power a piece up. The power-up screen plays its result.
struct QFReqEquipmentPowerup : IProtocol {
    static constexpr std::string_view kNeeds[] = {"equipment", "equipment.equipment_id"};

    static void MakePacket(JSONObject& json, int64_t equipmentId, int32_t stoneChecked);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Spends a ticket that leads straight to a set level.
struct QFReqEquipmentPowerupUseTicket : IProtocol {
    static constexpr std::string_view kNeeds[] = {"equipment", "equipment.equipment_id"};

    static void MakePacket(JSONObject& json, int64_t equipmentId, int32_t ticketRscId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
