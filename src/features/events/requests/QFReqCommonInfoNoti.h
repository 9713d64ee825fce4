#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The notices of web events and the special rules of the arena.
struct QFReqCommonInfoNoti : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqCommonInfoNoti::ReceivePacket"); }
};

}  // namespace gh
