#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Whether the player accepts friendly matches.
struct QFReqVirtualBattleState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqVirtualBattleState(json, netResult); }
    static void ReqVirtualBattleState(JSONRef, QFNetResult&) {
        Pending("QFReqVirtualBattleState::ReqVirtualBattleState");
    }
};

}  // namespace gh
