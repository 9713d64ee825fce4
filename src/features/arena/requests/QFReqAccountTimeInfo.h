#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// When the leagues are tallied.
struct QFReqAccountTimeInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqAccountTimeInfo(json, netResult); }
    static void ReqAccountTimeInfo(JSONRef, QFNetResult&) { Pending("QFReqAccountTimeInfo::ReqAccountTimeInfo"); }
};

}  // namespace gh
