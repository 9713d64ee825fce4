#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Starts a battle against the world boss.
struct QFReqBattleStartBoss : IProtocol {
    static void MakePacket(JSONObject&, int32_t stageId, bool /*repeats*/, const JSONObject& /*abilities*/) {
        Pending("QFReqBattleStartBoss::MakePacket", stageId);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleStartBoss::ReceivePacket"); }
};

}  // namespace gh
