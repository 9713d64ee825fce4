#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <utility>

#include "battle/result/BattleResultReward.h"
#include "features/guild/GuildMissionTypes.h"

namespace gh {

class QFEquipmentInstance;

// Counts what a battle has given towards achievements, guide quests and guild missions.
namespace RewardReports {

using Rewards = std::span<const BattleResultReward::reward_item>;

// The kinds of battle, as the guild missions number them.
enum BattleType : int32_t { kStory = 1, kTower = 3, kJewelDungeon, kEquipmentDungeon, kArena, kWorldBoss };

// Answers false for a hero, jewel or piece of equipment that has not reached the player's stores.
bool ReportStoryDrop(const BattleResultReward::reward_item& reward);
void ReportWorldBossBox(Rewards rewards);
void ReportFarmingBox(Rewards rewards);

void ReportRarity(const QFEquipmentInstance& piece);
void ReportDeed(QFGuild::MISSION_TYPE mission,
                std::initializer_list<std::pair<QFGuild::CONDITION_TYPE, int32_t>> details);

}  // namespace RewardReports

}  // namespace gh
