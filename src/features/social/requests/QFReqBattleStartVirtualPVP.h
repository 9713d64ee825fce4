#pragma once

#include <cstdint>

#include "battle/setup/requests/BattleRequest.h"

namespace gh {

// Starts a friendly match with the visited player. It costs nothing, and its end is not reported.
struct QFReqBattleStartVirtualPVP : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
