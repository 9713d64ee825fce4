#pragma once

#include <cstdint>

#include "engine/scene/Routine.h"

namespace gh {

class BattleLog;
class BattleSquadSlot;
struct SkillEffect;

// Stages a skill: the pose and the name of the cast, the darkened field, the close-up and the swings. It changes no
// value of the battle.
class ActionCasting {
public:
    ~ActionCasting() { StopRepeats(); }

    void InvokeSkill(const BattleLog& log) const;
    void ResetCastMotion(const BattleLog& log) const;

    void HighlightAttackSlotUnit(const BattleLog& log) const;  // Only the caster stays lit,
    void HighlightUnitsStart(const BattleLog& log) const;      // or its targets too.
    void HighlightUnitsEnd(const BattleLog& log) const;
    static void Light(BattleSquadSlot& slot);

    void SetAttackCamera(const BattleLog& log) const;
    void SetFinishCamera(const BattleLog& log) const;

    void PlayAttackUnitAni(BattleSquadSlot& slot, const SkillEffect& effect, int32_t hitCount);
    void StopRepeats();

private:
    RoutineHandle repeats_;
};

}  // namespace gh
