#pragma once

#include "net/IProtocol.h"

namespace gh {

// Buys more slots for jewels.
struct QFReqJewelSlotExpand : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
