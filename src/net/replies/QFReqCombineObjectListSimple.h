#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's fragments, the markets, the village's heroes and the rewards of the game guide.
struct QFReqCombineObjectListSimple : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
