#pragma once

#include "net/IProtocol.h"

namespace gh {

// Which heroes the players use most in each kind of dungeon, for the game guide.
struct QFReqStatisticStageInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
