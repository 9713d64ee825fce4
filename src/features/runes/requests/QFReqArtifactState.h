#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The levels of the player's artifacts.
struct QFReqArtifactState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqArtifactState(json, netResult); }
    static void ReqArtifactState(JSONRef, QFNetResult&) { Pending("QFReqArtifactState::ReqArtifactState"); }
};

}  // namespace gh
