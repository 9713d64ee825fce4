#pragma once

#include "net/IProtocol.h"

namespace gh {

// Takes the reward for the last league, and presents it.
struct QFReqRankRewardPVP : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
