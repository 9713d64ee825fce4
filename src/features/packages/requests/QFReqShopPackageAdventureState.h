#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the one-time adventure packages.
struct QFReqShopPackageAdventureState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageAdventureState::ReceivePacket"); }
};

}  // namespace gh
