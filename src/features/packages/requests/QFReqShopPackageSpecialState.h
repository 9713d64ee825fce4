#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the special packages.
struct QFReqShopPackageSpecialState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageSpecialState::ReceivePacket"); }
};

}  // namespace gh
