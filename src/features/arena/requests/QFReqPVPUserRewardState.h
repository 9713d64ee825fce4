#pragma once

#include "net/IProtocol.h"

namespace gh {

// Whether a reward for the last league waits.
struct QFReqPVPUserRewardState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override { ReadReward(json); }
    static void ReadReward(JSONRef json);  // Also the arena's state tells it.
};

}  // namespace gh
