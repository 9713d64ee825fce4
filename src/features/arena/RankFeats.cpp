/*
 * Counts a rewarded rank from 1 to 100 for its own group and for the wider ones after it.
 */
#include "features/arena/RankFeats.h"

namespace gh {

void AchieveRank(int32_t rank, int32_t group, std::span<const AchievementManager::Purpose> feats) {
    constexpr int32_t kLastRank = 100;
    if (rank < 1 || rank > kLastRank || group < 1) return;
    // With three feats, group 2 counts the third and the second. Group 4 counts none.
    for (auto feat = std::ssize(feats); feat >= group; --feat) AchievementManager::DoAchievement(feats[feat - 1], 1);
}

}  // namespace gh
