#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The standing events and their times.
struct QFReqFixedEventStateInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFixedEventStateInfo(json, netResult); }
    static void ReqFixedEventStateInfo(JSONRef, QFNetResult&) {
        Pending("QFReqFixedEventStateInfo::ReqFixedEventStateInfo");
    }
};

}  // namespace gh
