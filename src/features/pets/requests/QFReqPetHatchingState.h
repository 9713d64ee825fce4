#pragma once

#include "net/IProtocol.h"

namespace gh {

// The eggs in the player's hatching slots.
struct QFReqPetHatchingState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqPetHatchState(json, netResult); }
    static void ReqPetHatchState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
