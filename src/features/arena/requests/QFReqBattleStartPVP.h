#pragma once

#include "battle/setup/requests/BattleRequest.h"

namespace gh {

// Starts an arena match, or a revenge, against the opponent in BattleInfo.
struct QFReqBattleStartPVP : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
