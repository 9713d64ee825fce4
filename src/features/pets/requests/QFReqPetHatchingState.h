#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The eggs in the player's hatching slots.
struct QFReqPetHatchingState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqPetHatchState(json, netResult); }
    static void ReqPetHatchState(JSONRef, QFNetResult&) { Pending("QFReqPetHatchingState::ReqPetHatchState"); }
};

}  // namespace gh
