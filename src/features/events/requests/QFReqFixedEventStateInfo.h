#pragma once

#include "net/IProtocol.h"

namespace gh {

// The standing events and their times. Other replies carry the same block.
struct QFReqFixedEventStateInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFixedEventStateInfo(json, netResult); }
    static void ReqFixedEventStateInfo(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
