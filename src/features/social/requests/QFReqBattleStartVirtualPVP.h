#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Starts a friendly match with the visited player. It costs nothing, and its end is not reported.
struct QFReqBattleStartVirtualPVP : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
