#pragma once

#include "net/IProtocol.h"

namespace gh {

// Ends the player's time as a beginner among friends, with a farewell gift.
struct QFReqFriendTransition : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
