#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "net/IProtocol.h"

namespace gh {

// What the player does with a hatching slot.

struct QFReqPetHatchingSlotBuy : IProtocol {
    static void MakePacket(JSONObject& json, int32_t slot);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Takes the pet out of a finished slot, and presents it.
struct QFReqPetHatchingComplete : IProtocol {
    static void MakePacket(JSONObject& json, int32_t slot);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Finishes an egg at once, for crystals or hatching stones.
struct QFReqPetHatchingForcedFinish : IProtocol {
    static void MakePacket(JSONObject& json, int32_t slot, QFGoodsType::Type paid);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
