#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/SecretDungeonRows.h"

namespace gh {

// What an event's secret dungeon pays by rank: boxes, of one kind when the boss was beaten, else of another.
namespace EventRankRewards {

using Bracket = const SecretDungeonEventRank*;
using Contents = std::vector<const SecretDungeonEventReward*>;

enum class RewardType { Clear, Fail };

std::vector<Bracket> BracketsOf(int32_t bossRscId);  // In the order of the table.
// That of a player with this rank; one without a rank, or beyond the ranked places, is judged by the place in percent.
// Or none.
Bracket BracketFor(int32_t bossRscId, int32_t rank, int32_t percentage);
Contents GetRewardList(int32_t bossRscId, RewardType type);  // What is in a box.

bool HoldsMyth(int32_t bossRscId);  // Its boxes are those of a myth, not of a legend.

}  // namespace EventRankRewards
}  // namespace gh
