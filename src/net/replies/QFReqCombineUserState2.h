#pragma once

#include "net/IProtocol.h"

namespace gh {

// The rest of the state for the start of the game.
struct QFReqCombineUserState2 : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
