#pragma once

#include "battle/loop/BattleStates.h"
#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Reports how an arena match has ended.
struct QFReqBattleFinishPVP : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
        Pending("QFReqBattleFinishPVP::MakePacket", json, stageId, result);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleFinishPVP::ReceivePacket"); }
};

}  // namespace gh
