#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the events that collect heroes.
struct QFReqEventCollectHeroState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventCollectHeroState(json, netResult); }
    static void ReqEventCollectHeroState(JSONRef, QFNetResult&) {
        Pending("QFReqEventCollectHeroState::ReqEventCollectHeroState");
    }
};

}  // namespace gh
