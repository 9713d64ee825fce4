#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Which tutorials the player has cleared.
struct QFReqTutorialState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqTutorialState(json, netResult); }
    static void ReqTutorialState(JSONRef, QFNetResult&) { Pending("QFReqTutorialState::ReqTutorialState"); }
};

}  // namespace gh
