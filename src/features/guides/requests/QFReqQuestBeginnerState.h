#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the beginner's quests.
struct QFReqQuestBeginnerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqQuestBeginnerState(json, netResult); }
    static void ReqQuestBeginnerState(JSONRef, QFNetResult&) {
        Pending("QFReqQuestBeginnerState::ReqQuestBeginnerState");
    }
};

}  // namespace gh
