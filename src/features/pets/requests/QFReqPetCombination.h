#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Makes a new pet of spare copies. A pet is listed once for every copy that it gives.
struct QFReqPetCombination : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& materials);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
