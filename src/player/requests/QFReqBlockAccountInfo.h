#pragma once

#include "net/IProtocol.h"

namespace gh {

// Why the account is blocked, and for how long. If it is, the player is told.
struct QFReqBlockAccountInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqBlockAccountInfo(json, netResult); }

    static void ReqBlockAccountInfo(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
