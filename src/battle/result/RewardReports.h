#pragma once

#include <span>

#include "battle/result/BattleResultReward.h"

namespace gh {

class QFEquipmentInstance;

// Counts what a battle has given towards achievements, guide quests and guild missions.
namespace RewardReports {

using Rewards = std::span<const BattleResultReward::reward_item>;

// Answers false for a hero, jewel or piece of equipment that has not reached the player's stores.
bool ReportStoryDrop(const BattleResultReward::reward_item& reward);
void ReportWorldBossBox(Rewards rewards);
void ReportFarmingBox(Rewards rewards);

void ReportRarity(const QFEquipmentInstance& piece);

}  // namespace RewardReports

}  // namespace gh
