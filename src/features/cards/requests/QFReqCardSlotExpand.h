#pragma once

#include "net/IProtocol.h"

namespace gh {

// Buys more slots for cards.
struct QFReqCardSlotExpand : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
