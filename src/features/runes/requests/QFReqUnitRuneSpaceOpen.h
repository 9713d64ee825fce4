#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Sacrifices heroes towards opening a hero's second rune space.
struct QFReqUnitRuneSpaceOpen : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, const std::vector<int64_t>& materialUnitIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
