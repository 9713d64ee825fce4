#pragma once

#include "net/IProtocol.h"

namespace gh {

// Reads the player's currencies, points and resources again.
struct QFReqGoodsState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
