#pragma once

#include "features/shop/requests/QFReqShopGoodsBuy.h"

namespace gh {

// Buys an offer of the shop several times at once.
struct QFReqShopGoodsBuyMulti : QFReqShopGoodsBuy {
    static void MakePacket(JSONObject& json, int32_t shopId, int32_t count);
};

}  // namespace gh
