#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Takes jewels out of a piece of equipment, for a price. The two lists run in parallel; sockets count from 1.
struct QFReqJewelUNMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                           const std::vector<int64_t>& jewelIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
