#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// They lock what the player owns against loss (1), or unlock it (0). A hero has changed before the server is told.

struct QFReqUnitMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int32_t lockState);
};

struct QFReqEquipmentMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t equipmentId, int32_t lockState);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqRuneMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t runeId, int32_t lockState);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqCardMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t cardId, int32_t lockState);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
