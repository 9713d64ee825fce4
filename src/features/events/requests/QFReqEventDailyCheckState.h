#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The daily attendance board.
struct QFReqEventDailyCheckState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqEventDailyCheckState::ReceivePacket"); }
};

}  // namespace gh
