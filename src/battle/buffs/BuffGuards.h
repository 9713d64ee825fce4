#pragma once

#include <cstdint>

namespace gh {

class BattleSquadSlot;

// What protects a unit from the damage of buffs. Each answers what is left of the amount, and may use a protection up.
namespace BuffGuards {

// How much of the protection a tick meets. Each includes those after it.
enum class From { Defence, ArenaCap, Block };

// No blessing stops a tick.
int32_t AgainstTick(BattleSquadSlot& holder, int32_t amount, From first);

// Whether the stack of a diversity buff is freed, so that it can save the unit once more.
enum class Diversity { AsItIs, Unlocked };
int32_t AgainstBlow(BattleSquadSlot& holder, int32_t amount, Diversity diversity);

}  // namespace BuffGuards
}  // namespace gh
