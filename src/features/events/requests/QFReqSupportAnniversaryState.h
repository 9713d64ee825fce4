#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The attendance board of the anniversary.
struct QFReqSupportAnniversaryState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqSupportAnniversaryState::ReceivePacket"); }
};

}  // namespace gh
