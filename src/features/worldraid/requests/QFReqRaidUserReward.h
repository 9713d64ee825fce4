#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Collects the reward of the last world raid.
struct QFReqRaidUserReward : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqRaidUserReward::ReceivePacket"); }
};

}  // namespace gh
