#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

class AchievementInstance;

// Claims the reward of an achievement that is reached.
struct QFReqAchievementReward : IProtocol {
    static void MakePacket(JSONObject& json, int32_t achievementRscId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    static bool IsClaimed(const AchievementInstance& record);  // Or is being claimed, by a banner.
    static void ToastRefusal(int32_t retCode);                 // Why the player can't have it now.

private:
    static void ParserSub__reward_achievement_now(JSONRef claimed);
    static void ParserSub__reward_achievement_next(JSONRef next);
    static void ParserSub__reward_achievement_reward(JSONRef reward);
};

}  // namespace gh
