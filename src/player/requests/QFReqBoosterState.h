#pragma once

#include "net/IProtocol.h"

namespace gh {

// Reads the boosters that the player has bought.
struct QFReqBoosterState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqBoosterState(json, netResult); }
    static void ReqBoosterState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
