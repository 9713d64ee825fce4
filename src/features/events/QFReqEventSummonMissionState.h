#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the summon missions.
struct QFReqEventSummonMissionState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventSummonMissionState(json, netResult); }
    static void ReqEventSummonMissionState(JSONRef, QFNetResult&) {
        Pending("QFReqEventSummonMissionState::ReqEventSummonMissionState");
    }
};

}  // namespace gh
