#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "battle/buffs/BuffCycle.h"
#include "battle/buffs/BuffDuration.h"
#include "battle/buffs/BuffStack.h"
#include "data/QFElementSO.h"
#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

namespace gh {

class BattleSquadSlot;
class SpriteText;
struct Buff;

// One buff or debuff on a slot.
class BuffInstance : public QFElementSO {
public:
    BuffInstance() = default;
    BuffInstance(const BuffInstance&) = delete;  // Its parts know it by its address.

    // What the caster hands over is the container's to fill in, or to copy.
    static std::shared_ptr<BuffInstance> CreateBuffInstance(int32_t rscId);
    static std::shared_ptr<BuffInstance> CreateBuffInstanceClone(const BuffInstance& source);

    const Buff* RSC() const;
    const Buff& Row() const;   // Raises an ArgumentError for an id without a row.
    float GetValue() const;    // The row's value with the caster's effect-up.
    std::string Name() const;  // As it rose from the holder when the buff took hold.

    // --- From the caster

    float val = 0;          // Mostly its attack; for a shield, the hit points that it is based on.
    float valEffectUp = 0;  // Its effect-up percentage / 100.
    int32_t variableBuffDuration = 0;
    bool bActiveSkill = false;
    BattleSquadSlot* generatedBuffSlot = nullptr;  // The attacker of whatever the buff causes.

    void ClearGeneratedSlot();  // Buffs that share damage with their caster keep it.

    // --- Time

    BuffDuration duration;
    BuffCycle buffCycle;
    int32_t awakenedSkillGroggyDuration = 0, awakenedSkillDubuffDuration = 0;  // What the holder takes off.
    bool bApplyReduceDuration = false;                                         // It was shortened at admission.

    bool IsFirst() const { return duration.IsFirst() && buffCycle.IsFirst(); }
    void SetForcedFirstDurationValue(bool first) { duration.FIRST_DURATION = buffCycle.FIRST_DURATION = first; }
    void Pass() { duration.Pass(); }
    void PassCycle() { buffCycle.Pass(); }
    bool SetDurationReduce(float turns);  // False when no turn is left.
    void SetDurationExtend(float turns) { duration.Add(TruncateToInt(turns)); }
    bool CheckApplyReduceDuration() const { return bApplyReduceDuration; }
    bool CheckFinishBuff(int32_t turns) const { return duration.DURATION == turns; }

    // --- Stacks and charges

    BuffStack buffStack;
    int32_t blessingCount = 0;

    void PassStack(int32_t count) { buffStack.Pass(count); }
    void UseStack(int32_t count);  // The buff goes with its last stack.
    bool IsMaxStackLogic() const;  // It acts when its stacks are full, and they are.
    bool IsStackLock() const { return buffStack.StackLock(); }
    void SetStackLock(bool lock) { buffStack.SetStackLock(lock); }

    // --- Its icon

    Ref<GameObject> icon;
    Ref<SpriteText> turnText, stackText;
    Vector3 destinationPosition;  // Where the icon slides to.

    void UpdateDuration(int32_t minimumStack);  // Writes its labels. The rest is with BuffIcons.
};

}  // namespace gh
