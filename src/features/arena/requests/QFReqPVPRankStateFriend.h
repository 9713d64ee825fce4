#pragma once

#include "net/IProtocol.h"

namespace gh {

// The arena ranks of the player's friends.
struct QFReqPVPRankStateFriend : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
