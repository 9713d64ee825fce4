#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's heroes. Their gear and costumes must be known already.
struct QFReqUnitList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitList(json, netResult); }
    static void ReqUnitList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
