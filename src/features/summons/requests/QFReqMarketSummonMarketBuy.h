#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Makes heroes, or tickets for heroes, of their fragments. The tickets are used at once. Whoever sends it takes the
// fragments from the player, since no block of the reply tells of them.
struct QFReqMarketSummonMarketBuy : IProtocol {
    static constexpr std::string_view kNeeds[] = {"summon_unit_list.unit_id"};

    static void MakePacket(JSONObject& json, int32_t offerId, int32_t count) {
        json.AddField("select_id", offerId);
        json.AddField("count", count);
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
