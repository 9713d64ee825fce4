#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// The player's opponents in the arena.
struct QFReqPVPMatchUserList : IProtocol {
    // 0 asks for the current opponents, 1 for new ones.
    static void MakePacket(JSONObject& json, int32_t refreshType) { json.AddField("refresh_type", refreshType); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
