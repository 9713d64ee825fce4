#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Tries to power a hero up with others, in their order. The hall's action gets the PowerUpReterun.
struct QFReqUnitPowerup : IProtocol {
    static void MakePacket(JSONObject& json, int64_t target, bool isOneSuccessEnough,
                           const std::vector<int64_t>& materials);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
