#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The state of all attendance boards.
struct QFReqCombineAttendance : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqCombineAttendance::ReceivePacket"); }
};

}  // namespace gh
