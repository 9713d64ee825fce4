#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Sets jewels into a piece of equipment. The two lists run in parallel; sockets count from 1.
struct QFReqJewelMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                           const std::vector<int64_t>& jewelIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
