#pragma once

#include "battle/loop/BattleStates.h"
#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Reports how an attack on a base has ended.
struct QFReqBattleFinishGuild : IProtocol {
    static void MakePacket(JSONObject& json, BATTLE_RESULT_STATE result) {
        Pending("QFReqBattleFinishGuild::MakePacket", json, result);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleFinishGuild::ReceivePacket"); }
};

}  // namespace gh
