#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Takes the reward for reading a page of the game guide.
struct QFReqGameGuideReward : IProtocol {
    static void MakePacket(JSONObject& json, int32_t guideCategory);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
