#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

// What the player does with the areas to explore.
namespace gh {

// Who goes where, as far as it has changed.
struct QFReqExploreSetting : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqExploreStart : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int32_t>& areas) {
        json.AddField("explore_rsc_id", areas);
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Calls the heroes back. The energy is lost.
struct QFReqExploreStop : IProtocol {
    static void MakePacket(JSONObject& json, int32_t area) { json.AddField("explore_rsc_id", area); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// What the heroes have brought home. Each area holds it until the player has seen it.
struct QFReqExploreReward : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int32_t>& areas) {
        json.AddField("explore_rsc_id", areas);
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
