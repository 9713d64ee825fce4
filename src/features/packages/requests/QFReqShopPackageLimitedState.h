#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the limited packages.
struct QFReqShopPackageLimitedState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageLimitedState::ReceivePacket"); }
};

}  // namespace gh
