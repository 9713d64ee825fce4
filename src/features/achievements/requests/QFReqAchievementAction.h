#pragma once

#include <vector>

#include "features/achievements/AchievementManager.h"
#include "net/IProtocol.h"

namespace gh {

// Reports deeds, and learns how far the player has come with the achievements.
struct QFReqAchievementAction : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<AchievementManager::Report>& reports);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

private:
    static bool ParserSub__action_achievement_progress(JSONRef counts);  // False for a list that breaks off.
};

}  // namespace gh
