#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Which beginner's packs the player has taken.
struct QFReqSupportBeginnerPackState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqSupportBeginnerPackState(json, netResult); }
    static void ReqSupportBeginnerPackState(JSONRef, QFNetResult&) {
        Pending("QFReqSupportBeginnerPackState::ReqSupportBeginnerPackState");
    }
};

}  // namespace gh
