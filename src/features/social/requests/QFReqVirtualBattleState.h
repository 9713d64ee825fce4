#pragma once

#include "net/IProtocol.h"
#include "net/replies/SmallStates.h"

namespace gh {

// Whether the player accepts friendly matches.
struct QFReqVirtualBattleState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqVirtualBattleState(json, netResult); }
    static void ReqVirtualBattleState(JSONRef json, QFNetResult&) {
        CommonPacket::ParserSub__virtual_battle(json["virtual_battle"]);
    }
};

}  // namespace gh
