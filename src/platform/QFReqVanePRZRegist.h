#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Tells the game server whose game a joining guest keeps: the guest's own or the member account's. The bind follows.
struct QFReqVanePRZRegist : IProtocol {
    static void MakePacket(JSONObject& json, int64_t use_uid);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
