#pragma once

#include "battle/loop/BattleStates.h"
#include "battle/setup/requests/BattleRequest.h"
#include "net/IProtocol.h"

// The beginning and the end of a battle against the world boss.
namespace gh {

struct QFReqBattleStartBoss : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, bool repeats, const JSONObject& abilities);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Reports how far the battle has come, and its score.
struct QFReqBattleFinishBoss : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
