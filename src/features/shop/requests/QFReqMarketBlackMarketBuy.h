#pragma once

#include "net/IProtocol.h"

namespace gh {

struct MarketItem;

// Buys what the black market offers at one place.
struct QFReqMarketBlackMarketBuy : IProtocol {
    static void MakePacket(JSONObject& json, const MarketItem& item);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
