#pragma once

#include "battle/loop/BattleStates.h"
#include "net/IProtocol.h"

namespace gh {

// Reports how an arena match has ended.
struct QFReqBattleFinishPVP : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
