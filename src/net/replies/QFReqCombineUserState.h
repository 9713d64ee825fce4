#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's progress, parties and friends, for the start of the game.
struct QFReqCombineUserState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
