#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The rewards for staying connected.
struct QFReqEventMaintainConnectState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqEventMaintainConnectState::ReceivePacket"); }
};

}  // namespace gh
