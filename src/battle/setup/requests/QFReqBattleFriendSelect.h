#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Borrows the friend's hero of the current party for a battle; the reply brings that hero with its gear.
struct QFReqBattleFriendSelect : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
