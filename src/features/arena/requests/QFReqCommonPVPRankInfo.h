#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// The arena ranks of players of all servers, from the server that all regions share.
struct QFReqCommonPVPRankInfo : IProtocol {
    // By server id and user id.
    static void MakePacket(JSONObject& json, const std::vector<std::pair<int32_t, int64_t>>& players);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
