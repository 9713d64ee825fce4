#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the summon missions.
struct QFReqEventSummonMissionState : IProtocol {
    // With the goods type of crystals or diamonds, the player pays for new missions before their time.
    static void MakePacket(JSONObject& json, int32_t forcedOpen = 0) { json.AddField("forced_open", forcedOpen); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventSummonMissionState(json, netResult); }
    static void ReqEventSummonMissionState(JSONRef, QFNetResult&) {
        Pending("QFReqEventSummonMissionState::ReqEventSummonMissionState");
    }
};

}  // namespace gh
