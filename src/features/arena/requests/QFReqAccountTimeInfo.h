#pragma once

#include "net/IProtocol.h"

namespace gh {

// When the leagues of the arena and the world boss, and the guild battles, begin, end and are settled.
struct QFReqAccountTimeInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqAccountTimeInfo(json, netResult); }
    static void ReqAccountTimeInfo(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
