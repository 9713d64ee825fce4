#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the player has bought of the master level packages.
struct QFReqShopPackageLevelStepUpState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqShopPackageLevelStepUpState::ReceivePacket"); }
};

}  // namespace gh
