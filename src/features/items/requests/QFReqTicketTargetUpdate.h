#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "net/IProtocol.h"

namespace gh {

// Chooses the hero whom all tickets of that kind are to summon next.
struct QFReqTicketTargetUpdate : IProtocol {
    static void MakePacket(JSONObject& json, QFGoodsType::Type ticketType, int32_t ticketRscId,
                           const std::vector<int32_t>& heroRscIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
