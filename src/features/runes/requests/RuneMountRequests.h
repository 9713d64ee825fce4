#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Puts a rune on a hero. The server chooses the space, and destroys the rune that was in it.
struct QFReqRuneMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int64_t runeId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Takes the rune out of a hero's space 1 or 2, for a price.
struct QFReqRuneUnmount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int32_t position);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
