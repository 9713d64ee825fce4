#pragma once

#include "battle/loop/BattleStates.h"
#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Reports how far a world boss battle has come, and its score.
struct QFReqBattleFinishBoss : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleFinishBoss::ReceivePacket"); }
};

}  // namespace gh
