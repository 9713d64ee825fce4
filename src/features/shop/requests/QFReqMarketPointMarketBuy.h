#pragma once

#include "net/IProtocol.h"

namespace gh {

struct MarketItem;

// Buys an offer of the point market.
struct QFReqMarketPointMarketBuy : IProtocol {
    static void MakePacket(JSONObject& json, const MarketItem& item);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
