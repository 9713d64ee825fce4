#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Jewels go into a piece of equipment, or for a price out of it. The two lists run in parallel; sockets count from 1.
struct JewelMountRequest : IProtocol {
    static void MakePacket(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                           const std::vector<int64_t>& jewelIds);
};

struct QFReqJewelMount : JewelMountRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqJewelUNMount : JewelMountRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
