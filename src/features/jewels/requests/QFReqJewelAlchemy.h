#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Uses up jewels for a chance to give one a legend skill.
struct QFReqJewelAlchemy : IProtocol {
    static void MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
