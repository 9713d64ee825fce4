#pragma once

#include <cstdint>
#include <memory>

#include "battle/squads/BattleTargetSet.h"

namespace gh {

// Whom a skill would reach if it were cast now. Nothing on the field changes.
class SkillTrial {
public:
    SkillTrial(BattleSquadSlot& slot, const ActiveSkill& skill);                  // The skill just as it is given.
    static SkillTrial Enhanced(BattleSquadSlot& slot, const ActiveSkill& plain);  // Wherever it could be.

    const ActiveSkill& skill;

    SlotList Targets() const { return targets_.TargetSlots(); }
    int32_t Found() const { return static_cast<int32_t>(targets_.targetDic.size()); }
    int32_t Counted() const { return targets_.targetCount; }  // Those that it could reach at best.

private:
    std::shared_ptr<const ActiveSkill> enhanced_;
    BattleTargetSet targets_;
};

}  // namespace gh
