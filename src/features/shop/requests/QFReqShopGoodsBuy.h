#pragma once

#include <cstdint>

#include "features/shop/PurchaseReply.h"
#include "net/IProtocol.h"

namespace gh {

// Buys an offer of the shop, and presents what it brings.
struct QFReqShopGoodsBuy : IProtocol {
    static constexpr std::span kNeeds = PurchaseReply::kNeeds;

    static void MakePacket(JSONObject& json, int32_t shopId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
