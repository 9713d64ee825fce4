#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's progress in the tower of treasure. It is due again at the tower's reset and at every midnight.
struct QFReqTowerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

}  // namespace gh
