#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Gives a card its work time back. It is paid with card cores (0) or with a repair kit (1).
struct QFReqCardRepair : IProtocol {
    static void MakePacket(JSONObject& json, int64_t cardId, int32_t useRepairKit);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
