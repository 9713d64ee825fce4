#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The attendance board of a player who has come back.
struct QFReqEventComebackState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqEventComebackState::ReceivePacket"); }
};

}  // namespace gh
