#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Takes the rune out of a hero's space 1 or 2, for a price.
struct QFReqRuneUnmount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int32_t position);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
