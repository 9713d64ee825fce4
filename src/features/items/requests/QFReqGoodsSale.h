#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Sells equipment, jewels and runes for gold.
struct QFReqGoodsSale : IProtocol {
    using Ids = std::vector<int64_t>;

    // conditionalSale is 1 when the player's conditions for a bulk sale have picked the items.
    static void MakePacket(JSONObject& json, const Ids& equipment, const Ids& jewels, const Ids& runes,
                           int32_t conditionalSale);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
