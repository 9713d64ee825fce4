#pragma once

#include "net/IProtocol.h"

namespace gh {

// Everything that the player owns, and the markets.
struct QFReqCombineObjectList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
