#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Pays for bringing the fallen squad back. They rise only when the server has counted this very continue.
struct QFReqBattleContinue : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
