#pragma once

#include "core/FixedList.h"

namespace gh {

class BattleSquadSlot;

// These are BattleSquad::TYPE, USE_TYPE and UNIT_SIZE_TYPE, for headers that do not need the squad itself.
enum class SquadSide { HERO = 0, ENEMY = 1 };
enum class SquadUse { FOR_BATTLE = 0, FOR_PREVIEW = 1 };
enum class UnitSize { NONE = 0, NORMAL = 1, BOSS = 2 };

constexpr SquadSide Opposite(SquadSide side) {
    return side == SquadSide::HERO ? SquadSide::ENEMY : SquadSide::HERO;
}

// Some slots of the two squads.
using SlotList = FixedList<BattleSquadSlot*, 18>;

}  // namespace gh
