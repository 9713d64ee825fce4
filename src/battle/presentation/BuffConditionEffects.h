#pragma once

#include <cstdint>

#include "battle/squads/SquadTypes.h"

namespace gh {

class SlotObjectPools;
struct ActiveSkill;
struct AwakenedSkill;
struct Buff;

// Some buffs show on their holder for as long as they last: a stun, a bomb. Each effect object of a side that can
// receive such a buff gets a copy of its own, under "Effect_Condition".
class BuffConditionEffects {
public:
    explicit BuffConditionEffects(const SlotObjectPools& pools) : pools_(pools) {}

    static bool HaveBuffCondition(const Buff& buff);

    // For the buffs of a skill of that side. Where debuffs can be copied, any may land on anybody.
    void AddBuffEFCondition_For(SquadSide owner, const ActiveSkill& skill, bool debuffsAreCopied) const;
    void AddBuffEFCondition_For(SquadSide owner, const AwakenedSkill& skill) const;
    void AddBuffEFCondition(SquadSide side, int32_t buffId) const;

private:
    void AddBuffEFCondition_In_AllEF(int32_t buffId) const;
    void AddForTarget(SquadSide owner, int32_t targetId, int32_t buffId) const;

    const SlotObjectPools& pools_;
};

}  // namespace gh
