#pragma once

#include <cstdint>

#include "battle/squads/BattleDamageInfo.h"

namespace gh {

class BattleSquadSlot;
class BuffInstance;

// What a buff does each time it acts: regeneration, damage over time, and all that goes off in a buff's last turn.
class ContinuousBuffLogicPattern {
public:
    static bool IsDue(const BuffInstance& buff);  // Whether it acts in the holder's present turn.
    // Appends the numbers for the holder. A pattern that does not act by turns does nothing.
    static void Logic(BattleSquadSlot& slot, BuffInstance& buff, BattleDamageList& records);
    // Queues that awakened skill with the slot as its caster and target, if there is such a row.
    static void MakeActiveSkillByBuff(BattleSquadSlot& slot, int32_t awakenedSkillId);
};

}  // namespace gh
