#pragma once

#include "net/IProtocol.h"

namespace gh {

// What the point market offers.
struct QFReqMarketPointMarketList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqMarketPointMarketList(json, netResult); }
    static void ReqMarketPointMarketList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
