#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's souls, and how far the player has climbed towards each advanced hero.
struct QFReqUnitAdvancesState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitAdvancesState(json, netResult); }
    static void ReqUnitAdvancesState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
