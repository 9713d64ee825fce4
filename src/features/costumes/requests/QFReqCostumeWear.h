#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Puts an owned costume on one of the player's heroes. The costume 0 is the hero's default.
struct QFReqCostumeWear : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int64_t costumeId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
