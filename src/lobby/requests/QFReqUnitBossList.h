#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The heroes that the player has placed in the village.
struct QFReqUnitBossList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitBossList(json, netResult); }
    static void ReqUnitBossList(JSONRef, QFNetResult&) { Pending("QFReqUnitBossList::ReqUnitBossList"); }
};

}  // namespace gh
