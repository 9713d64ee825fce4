#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in Flora's gift event.
struct QFReqEventFloraGiftState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventFloraGiftState(json, netResult); }
    static void ReqEventFloraGiftState(JSONRef, QFNetResult&) {
        Pending("QFReqEventFloraGiftState::ReqEventFloraGiftState");
    }
};

}  // namespace gh
