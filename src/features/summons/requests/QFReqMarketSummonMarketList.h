#pragma once

#include "net/IProtocol.h"

namespace gh {

// What the summon market makes of fragments. The storehouse lists it.
struct QFReqMarketSummonMarketList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqMarketSummonMarketList(json, netResult); }
    static void ReqMarketSummonMarketList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
