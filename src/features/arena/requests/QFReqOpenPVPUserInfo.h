#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// The names and levels of players of one server, from that server, and perhaps the parties that they defend with.
struct QFReqOpenPVPUserInfo : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& userIds, bool withParties);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
