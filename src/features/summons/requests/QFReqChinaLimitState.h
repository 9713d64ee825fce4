#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// How much of the regional daily limits on summons the player has used.
struct QFReqChinaLimitState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqChinaLimitState::ReceivePacket"); }
};

}  // namespace gh
