#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's fragments of heroes and of hero scrolls.
struct QFReqFragmentList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFragmentList(json, netResult); }
    static void ReqFragmentList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
