#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Everybody who has attacked a secret dungeon.
struct QFReqSecretStageDetail : IProtocol {
    static void MakePacket(JSONObject& json, int64_t ownerId, int64_t stageId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
