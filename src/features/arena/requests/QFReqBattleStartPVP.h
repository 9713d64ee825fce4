#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Starts an arena battle.
struct QFReqBattleStartPVP : IProtocol {
    static void MakePacket(JSONObject&, int32_t stageId, const JSONObject& /*abilities*/) {
        Pending("QFReqBattleStartPVP::MakePacket", stageId);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleStartPVP::ReceivePacket"); }
};

}  // namespace gh
