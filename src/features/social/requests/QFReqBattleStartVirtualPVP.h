#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Starts a friendly match.
struct QFReqBattleStartVirtualPVP : IProtocol {
    static void MakePacket(JSONObject&, int32_t stageId, const JSONObject& /*abilities*/) {
        Pending("QFReqBattleStartVirtualPVP::MakePacket", stageId);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleStartVirtualPVP::ReceivePacket"); }
};

}  // namespace gh
