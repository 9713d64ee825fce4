#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the monthly packages.
struct QFReqShopPackageThriftyState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageThriftyState::ReceivePacket"); }
};

}  // namespace gh
