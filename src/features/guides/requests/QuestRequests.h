#pragma once

#include <cstdint>

#include "features/guides/QuestRecords.h"
#include "net/IProtocol.h"

// The two kinds of quests for beginners. Both have the same requests: one reports a deed, one takes a reward, which
// goes into the mailbox, and one asks how far the player has come.
namespace gh {

// --- The guide quests

struct QFReqQuestGuideBeginnerAction : IProtocol {
    static void MakePacket(JSONObject& json, const QuestRecords::Report& report);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqQuestGuideBeginnerReward : IProtocol {
    static void MakePacket(JSONObject& json, int32_t questId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqQuestGuideBeginnerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqQuestGuideBeginnerState(json, netResult); }
    static void ReqQuestGuideBeginnerState(JSONRef json, QFNetResult& netResult);
};

// --- The beginner quests

struct QFReqQuestBeginnerAction : IProtocol {
    static void MakePacket(JSONObject& json, const QuestRecords::Report& report);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqQuestBeginnerReward : IProtocol {
    static void MakePacket(JSONObject& json, int32_t questId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqQuestBeginnerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqQuestBeginnerState(json, netResult); }
    static void ReqQuestBeginnerState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
