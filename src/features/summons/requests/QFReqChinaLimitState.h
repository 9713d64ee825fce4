#pragma once

#include "net/IProtocol.h"
#include "net/replies/SmallStates.h"

namespace gh {

// How much of the regional daily limits on summons the player has used.
struct QFReqChinaLimitState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override {
        CommonPacket::ParserSub__vorad_limit(json["vorad_limit"]);
    }
};

}  // namespace gh
