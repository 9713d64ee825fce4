#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Takes what a closed secret dungeon pays.
struct QFReqSecretStageReward : IProtocol {
    static void MakePacket(JSONObject& json, int64_t ownerId, int64_t stageId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The same for an event's dungeon, which pays by rank.
struct QFReqSecretStageEventReward : IProtocol {
    static void MakePacket(JSONObject& json, int64_t eventId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
