#pragma once

#include "net/IProtocol.h"

namespace gh {

// The arena attacks on the player's defence.
struct QFReqPVPMatchLogList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
