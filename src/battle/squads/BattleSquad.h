#pragma once

#include <array>

#include "battle/squads/BattleSquadSlot.h"

namespace gh {

// One side of a battle.
class BattleSquad {
public:
    std::array<BattleSquadSlot, 9> squad;
};

}  // namespace gh
