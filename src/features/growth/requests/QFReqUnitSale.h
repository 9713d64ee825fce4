#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Sells heroes, with all that they wear.
struct QFReqUnitSale : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& heroes);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
