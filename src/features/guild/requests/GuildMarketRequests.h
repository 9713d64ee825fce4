#pragma once

#include "net/IProtocol.h"

namespace gh {

struct GuildMarketItem;

// What the guild's shop offers.
struct QFReqMarketGuildMarketList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Buys one of its offers.
struct QFReqMarketGuildMarketBuy : IProtocol {
    static void MakePacket(JSONObject& json, const GuildMarketItem& item);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
