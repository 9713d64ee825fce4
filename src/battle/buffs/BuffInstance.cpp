/*
 * Builds buffs from their rows or from other buffs, and joins their duration, cycle and stacks
 * into one object. Those parts hold the buff's address, so each new instance has to bind its own.
 * Changes here only mark a buff as ended; the dish removes it.
 */
#include "battle/buffs/BuffInstance.h"

#include "app/Game.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/skills/SkillPatternInfo.h"
#include "data/schema/BuffRows.h"
#include "data/schema/GhRSC.h"

namespace gh {

std::shared_ptr<BuffInstance> BuffInstance::CreateBuffInstance(int32_t rscId) {
    auto buff = std::make_shared<BuffInstance>();
    buff->rsc_id = rscId;
    // The id must be set first, because the parts read their starting values from the row it leads
    // to.
    buff->duration.Set(*buff);
    buff->duration.Go();
    buff->buffCycle.Set(*buff);
    buff->buffCycle.Go();
    buff->buffStack.Set(*buff);
    // A new buff starts with one stack, capped by the row's maximum; a maximum of 0 leaves it at
    // 0.
    buff->buffStack.Pass(1);
    if (IsBlessingPattern(PatternOf(*buff))) buff->blessingCount = buff->Row().value;
    return buff;
}

std::shared_ptr<BuffInstance> BuffInstance::CreateBuffInstanceClone(const BuffInstance& source) {
    auto buff = std::make_shared<BuffInstance>();
    buff->rsc_id = source.rsc_id;
    buff->duration.SetClone(*buff, source.duration);
    buff->buffCycle.SetClone(*buff, source.buffCycle);
    buff->buffStack.SetClone(*buff, source.buffStack);
    // A clone takes over the charges that are left, not the row's full number.
    if (IsBlessingPattern(PatternOf(*buff))) buff->blessingCount = source.blessingCount;
    return buff;
}

const Buff* BuffInstance::RSC() const {
    return BuffSys::GetRSC(rsc_id);
}

const Buff& BuffInstance::Row() const {
    return BuffRow(rsc_id);
}

std::string BuffInstance::Name() const {
    const SkillInvocation* words = Game::RSC().skill_invocation->dic.Find(PatternOf(*this));
    return words ? words->pattern_effect_txt : "";
}

float BuffInstance::GetValue() const {
    const auto value = static_cast<float>(Row().value);
    return valEffectUp * value / 100 + value;
}

void BuffInstance::ClearGeneratedSlot() {
    const int32_t pattern = PatternOf(*this);
    if (!IsSharePattern(pattern) && pattern != SkillPatternInfo::DIVERSITY) generatedBuffSlot = nullptr;
}

bool BuffInstance::SetDurationReduce(float turns) {
    bApplyReduceDuration = false;
    // Fractions are cut off: 5 turns reduced by 1.9 leave 4.
    const int32_t left = duration.DURATION - TruncateToInt(turns);
    if (left < 1) {
        // Both counters go to zero but State is untouched, so the caller has to act on the false
        // answer.
        duration.DURATION = buffCycle.CYCLE = 0;
        return false;
    }
    // An effect that comes when the buff ends must still come.
    if (duration.DURATION == buffCycle.CYCLE && buffCycle.CYCLE > 1) buffCycle.CYCLE = left;
    duration.DURATION = left;
    bApplyReduceDuration = turns > 0 && variableBuffDuration <= 0;
    UpdateDuration(0);
    return true;
}

void BuffInstance::UseStack(int32_t count) {
    buffStack.Use(count);
    // This only sets the state, and only while the duration flows. The buff stays on the slot
    // until BuffDish::RemoveBuff collects it.
    if (buffStack.StackCount() <= 0) duration.RemoveBuff();
}

bool BuffInstance::IsMaxStackLogic() const {
    return buffStack.StackCount() >= buffStack.StackMaxCount && Row().Pattern() == SkillPatternInfo::OBSERVATION;
}

}  // namespace gh
