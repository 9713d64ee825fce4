#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Which stages the player has opened and cleared.
struct QFReqDungeonState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqDungeonState(json, netResult); }
    static void ReqDungeonState(JSONRef, QFNetResult&) { Pending("QFReqDungeonState::ReqDungeonState"); }
};

}  // namespace gh
