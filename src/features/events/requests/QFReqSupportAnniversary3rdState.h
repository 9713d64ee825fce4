#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The attendance board of the third anniversary.
struct QFReqSupportAnniversary3rdState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqSupportAnniversary3rdState::ReceivePacket"); }
};

}  // namespace gh
