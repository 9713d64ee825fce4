#pragma once

#include "net/IProtocol.h"

namespace gh {

// Buys more slots for runes.
struct QFReqRuneSlotExpand : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
