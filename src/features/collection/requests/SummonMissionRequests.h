#pragma once

#include <cstdint>

#include "net/IProtocol.h"

// The missions that ask for summoned heroes.
namespace gh {

struct QFReqEventSummonMissionState : IProtocol {
    // With the goods type of crystals or diamonds, the player pays for new missions before their time.
    static void MakePacket(JSONObject& json, int32_t forcedOpen = 0) { json.AddField("forced_open", forcedOpen); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventSummonMissionState(json, netResult); }
    static void ReqEventSummonMissionState(JSONRef json, QFNetResult& netResult);
};

struct QFReqEventSummonMissionReward : IProtocol {
    static void MakePacket(JSONObject& json, int32_t mission) { json.AddField("mission_id", mission); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventSummonMissionReward(json, netResult); }
    static void ReqEventSummonMissionReward(JSONRef json, QFNetResult& netResult);
};

// Pays for one place of a mission, counted from 1, in place of summoning its hero.
struct QFReqEventSummonMissionInstantCollect : IProtocol {
    static void MakePacket(JSONObject& json, int32_t mission, int32_t place) {
        json.AddField("mission_id", mission), json.AddField("index", place);
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override {
        QFReqEventSummonMissionState::ReqEventSummonMissionState(json, netResult);
    }
};

}  // namespace gh
