#pragma once

#include "net/IProtocol.h"

namespace gh {

// Tells the server whether the player accepts friendly matches.
struct QFReqVirtualBattleUpdate : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
