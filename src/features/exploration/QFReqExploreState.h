#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's explorations.
struct QFReqExploreState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqExploreState(json, netResult); }
    static void ReqExploreState(JSONRef, QFNetResult&) { Pending("QFReqExploreState::ReqExploreState"); }
};

}  // namespace gh
