#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the guide quests.
struct QFReqQuestGuideBeginnerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqQuestGuideBeginnerState(json, netResult); }
    static void ReqQuestGuideBeginnerState(JSONRef, QFNetResult&) {
        Pending("QFReqQuestGuideBeginnerState::ReqQuestGuideBeginnerState");
    }
};

}  // namespace gh
