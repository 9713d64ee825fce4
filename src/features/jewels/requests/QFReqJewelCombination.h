#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Uses up jewels to give one an extra option.
struct QFReqJewelCombination : IProtocol {
    static void MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
