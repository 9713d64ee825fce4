#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Whether a reward for the last league waits.
struct QFReqPVPUserRewardState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqPVPUserRewardState::ReceivePacket"); }
};

}  // namespace gh
