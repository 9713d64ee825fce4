#pragma once

#include "net/IProtocol.h"

namespace gh {

// The heroes that the player has placed in the village.
struct QFReqUnitBossList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitBossList(json, netResult); }
    static void ReqUnitBossList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
