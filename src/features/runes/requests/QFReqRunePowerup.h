#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Feeds runes to a rune; with stoneChecked 1, a bless stone too.
struct QFReqRunePowerup : IProtocol {
    static void MakePacket(JSONObject& json, int64_t runeId, const std::vector<int64_t>& materialIds,
                           int32_t stoneChecked);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
