#pragma once

#include "battle/loop/BattleStates.h"
#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Reports how far a raid battle has come, and its score.
struct QFReqBattleFinishRaid : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
        Pending("QFReqBattleFinishRaid::MakePacket", json, stageId, result);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleFinishRaid::ReceivePacket"); }
};

}  // namespace gh
