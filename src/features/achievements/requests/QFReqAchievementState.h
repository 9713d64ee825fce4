#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's progress in the achievements.
struct QFReqAchievementState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqAchievementState(json, netResult); }
    static void ReqAchievementState(JSONRef json, QFNetResult& netResult);

private:
    static void ParserSub__achievement_progress(JSONRef list);
};

}  // namespace gh
