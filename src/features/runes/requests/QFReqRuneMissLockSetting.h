#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Locks a rune against loss (1), or unlocks it (0).
struct QFReqRuneMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t runeId, int32_t lockState);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
