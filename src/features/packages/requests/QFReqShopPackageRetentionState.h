#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the day-by-day packages.
struct QFReqShopPackageRetentionState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageRetentionState::ReceivePacket"); }
};

}  // namespace gh
