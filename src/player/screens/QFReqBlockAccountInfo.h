#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Why the account is blocked, and for how long.
struct QFReqBlockAccountInfo : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBlockAccountInfo::ReceivePacket"); }
};

}  // namespace gh
