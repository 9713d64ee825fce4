#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the level-up packages.
struct QFReqShopPackageLevelState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageLevelState::ReceivePacket"); }
};

}  // namespace gh
