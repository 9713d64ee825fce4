#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Locks a piece of equipment against loss (1), or unlocks it (0).
struct QFReqEquipmentMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t equipmentId, int32_t lockState);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
