#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the summon market offers.
struct QFReqMarketSummonMarketList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqMarketSummonMarketList(json, netResult); }
    static void ReqMarketSummonMarketList(JSONRef, QFNetResult&) {
        Pending("QFReqMarketSummonMarketList::ReqMarketSummonMarketList");
    }
};

}  // namespace gh
