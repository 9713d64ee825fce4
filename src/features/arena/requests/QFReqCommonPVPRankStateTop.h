#pragma once

#include "net/IProtocol.h"

namespace gh {

// The top ranks of this and the last league, and the player's own, from the server that all regions share.
struct QFReqCommonPVPRankStateTop : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
