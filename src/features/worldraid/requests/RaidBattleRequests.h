#pragma once

#include "battle/loop/BattleStates.h"
#include "battle/setup/requests/BattleRequest.h"
#include "net/IProtocol.h"

// The beginning and the end of a battle in the world raid.
namespace gh {

struct QFReqBattleStartRaid : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Reports how far the battle has come, its score, and the missions that it has cleared.
struct QFReqBattleFinishRaid : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
