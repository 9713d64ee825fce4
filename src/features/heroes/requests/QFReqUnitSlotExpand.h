#pragma once

#include "net/IProtocol.h"

namespace gh {

// Buys more slots for heroes.
struct QFReqUnitSlotExpand : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
