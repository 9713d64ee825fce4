#pragma once

#include "battle/loop/BattleStates.h"
#include "battle/setup/requests/BattleRequest.h"

namespace gh {

// Reports how an arena match has ended.
struct QFReqBattleFinishPVP : BattleFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
