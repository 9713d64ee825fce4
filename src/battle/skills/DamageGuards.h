#pragma once

#include <cstdint>
#include <optional>

namespace gh {

class BattleSquadSlot;

// The guards of ActiveSkillSys in the order in which a skill's damage meets them.
namespace DamageGuards {

enum class Chain {
    Full,
    NoRebirthBlessings,  // Without those that end in death or cure.
    NoBlessings,
};

enum class Blessing { None, Absorbed, TurnedToHealing };

// Lowers the amount, and answers what a blessing that counts blows has done with it. The damage under way is the given
// total, or else what is queued on the target.
Blessing Pass(Chain chain, BattleSquadSlot& target, const BattleSquadSlot& attacker, int32_t& amount,
              std::optional<int32_t> underWay = {});

bool IsKeptAliveByAllies(BattleSquadSlot& unit);  // An awakened skill leaves it 1 hit point.

}  // namespace DamageGuards
}  // namespace gh
