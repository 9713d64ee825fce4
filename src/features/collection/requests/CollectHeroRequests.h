#pragma once

#include <cstdint>

#include "net/IProtocol.h"

// The books of heroes and pets to collect: those that are always there, and those of events.
namespace gh {

struct QFReqEventCollectHeroState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventCollectHeroState(json, netResult); }
    static void ReqEventCollectHeroState(JSONRef json, QFNetResult& netResult);
};

// --- The rewards, which come by mail

struct QFReqEventCollectHeroRegularReward : IProtocol {
    static void MakePacket(JSONObject& json, int32_t collection) { json.AddField("event_rsc_id", collection); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqEventCollectHeroPeriodReward : IProtocol {
    static void MakePacket(JSONObject& json, int64_t event) { json.AddField("event_id", event); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
