#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What the black market offers.
struct QFReqMarketBlackMarketList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqMarketBlackMarketList(json, netResult); }
    static void ReqMarketBlackMarketList(JSONRef, QFNetResult&) {
        Pending("QFReqMarketBlackMarketList::ReqMarketBlackMarketList");
    }
};

}  // namespace gh
