#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the legend event.
struct QFReqEventBeLegendState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventBeLegendState(json, netResult); }
    static void ReqEventBeLegendState(JSONRef, QFNetResult&) {
        Pending("QFReqEventBeLegendState::ReqEventBeLegendState");
    }
};

}  // namespace gh
