#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// One hero of another player with all its gear, into that player's stores.
struct QFReqFriendUnitInfo : IProtocol {
    static void MakePacket(JSONObject& json, int64_t friendUserId, int64_t friendUnitId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
