#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's explorations.
struct QFReqExploreState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqExploreState(json, netResult); }
    static void ReqExploreState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
