#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the achievements.
struct QFReqAchievementState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqAchievementState(json, netResult); }
    static void ReqAchievementState(JSONRef, QFNetResult&) { Pending("QFReqAchievementState::ReqAchievementState"); }
};

}  // namespace gh
