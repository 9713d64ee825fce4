#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's souls, and how far the heroes have advanced.
struct QFReqUnitAdvancesState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitAdvancesState(json, netResult); }
    static void ReqUnitAdvancesState(JSONRef, QFNetResult&) { Pending("QFReqUnitAdvancesState::ReqUnitAdvancesState"); }
};

}  // namespace gh
