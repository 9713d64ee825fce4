#pragma once

#include "net/IProtocol.h"

namespace gh {

// Which rewards of the game guide the player has taken.
struct QFReqGameGuideRewardState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqGameGuideRewardState(json, netResult); }
    static void ReqGameGuideRewardState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
