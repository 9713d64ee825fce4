#pragma once

#include <cstdint>
#include <vector>

#include "battle/setup/BattleInfo.h"

namespace gh {

class BattleResultReward;

// Which treasure boxes a result shows: the better the find, the finer the box. A booster's finds get a second one.
namespace TreasureBoxes {

using Boxes = std::vector<int>;  // By the numbers in their names, from 1.

Boxes ForEquipment(const BattleResultReward& reward);
Boxes ForJewels(const BattleResultReward& reward);
Boxes ForSouls(const BattleResultReward& reward);
Boxes ForEvent(const BattleResultReward& reward, BattleInfo::EventDungeonType type);
Boxes ForPets(const BattleResultReward& reward, int32_t floor);
Boxes ForFloor(int32_t floor);
Boxes ForWorldBoss(const BattleResultReward& reward, int32_t waveReached);
Boxes ForWorldRaid(const BattleResultReward& reward, int32_t wavesCleared);

}  // namespace TreasureBoxes

}  // namespace gh
