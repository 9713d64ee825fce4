/*
 * Holds actions that come up during another action and starts them later, one at a time. Entries
 * are appended at the back; a trigger takes the front one out, tests whether it can still be done,
 * and hands it to the acting slot. The world may have changed while an entry waited, so life,
 * skill and seals are tested at the start of the action and not when it is added. An entry that
 * fails its test is gone for good. The queue of awakened skills is only filled, searched and
 * cleared here; no trigger in this class takes from it.
 */
#include "battle/loop/ActionQueues.h"

#include <algorithm>
#include <optional>

#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/targeting/AwakenedSkillInstance.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/TargetingPattern.h"

namespace gh {

namespace {

// The entry leaves the queue before its action runs, so the caller holds its own copy and the
// action may add to the queue or clear it without harm.
template <class Entry>
std::optional<Entry> TakeOldest(std::deque<Entry>& queue) {
    if (queue.empty()) return {};
    std::optional<Entry> oldest(std::move(queue.front()));
    queue.pop_front();
    return oldest;
}

// The two seals are independent: a unit barred from active skills may still counter or make a
// normal attack.
bool IsSealedFor(const BattleSquadSlot& slot, bool isActiveSkill) {
    return isActiveSkill ? slot.buffDish.IsActiveSkillSealed() : slot.buffDish.IsNormalSkillSealed();
}

// Somebody summoned may meanwhile stand in the place of the one who was to act.
bool HasSkill(const BattleSquadSlot& slot, int32_t index) {
    // The unit is tested first, so the count is not asked of an empty slot. A normal attack has
    // index -1 and passes the comparison for whoever stands there.
    return slot.Unit() && index < slot.SkillCount();
}

// An entry without a skill answers false, which lets the callers dereference the skill after this
// test.
bool IsCastOnItself(const AwakenedActiveSkillInfo& entry, const BattleSquadSlot& slot) {
    return entry.slot == &slot && entry.skill && entry.skill->MainSPI().target == TargetingPattern::TARGET_MYSLEF;
}

}  // namespace

ActionQueues::SelectedRepeatSkillInfo ActionQueues::SelectedRepeatSkillInfo::Of(BattleSquadSlot& slot,
                                                                                const BattleTargetSet& targets,
                                                                                bool bOtherTarget, bool bAwakend) {
    SelectedRepeatSkillInfo repeat{&slot, {}, bOtherTarget, bAwakend};
    repeat.target_set.Clone(targets);
    // Only the copy is counted up: targets with a repeat_count of 0 are queued with 1, and the
    // caller's set keeps its 0.
    ++repeat.target_set.repeat_count;
    return repeat;
}

bool ActionQueues::SelectedRepeatSkillInfo::IsPossible() const {
    // The old targets have to be alive only when the repeat is to hit them again; with
    // bOtherTarget this test is skipped.
    if (!bOtherTarget && (!slot->IsExistLivingUnit() || !target_set.IsHaveLiveUnits())) return false;
    if (!HasSkill(*slot, target_set.skill_index)) return false;
    return !IsSealedFor(*slot, target_set.IsUseSKill());
}

void ActionQueues::AddCounter(BattleSquadSlot& slot, BattleSquadSlot& target, bool isNormalAttack) {
    counterNormalSkillQueue.push_back({&slot, &target, isNormalAttack});
}

void ActionQueues::AddRepeatSkill(BattleSquadSlot& slot, const BattleTargetSet& targets, bool bOtherTarget) {
    repeatSkillQueue.push_back(SelectedRepeatSkillInfo::Of(slot, targets, bOtherTarget, false));
}

void ActionQueues::AddAdditionRepeatSkill(BattleSquadSlot& slot, const BattleTargetSet& targets, bool bOtherTarget,
                                          bool bAwakend) {
    additionRepeatSkillQueue.push_back(SelectedRepeatSkillInfo::Of(slot, targets, bOtherTarget, bAwakend));
}

void ActionQueues::AddAdditionSkill(BattleSquadSlot& slot, int32_t skillIndex) {
    additionSKillQueue.push_back({&slot, skillIndex});
}

// Also drops repeats whose unit has left the slot or whose skill can't be found, since their
// patterns can't be looked up. Added repeats are not touched.
void ActionQueues::RemoveRepeatPattern(int32_t pattern) {
    std::erase_if(repeatSkillQueue, [&](const SelectedRepeatSkillInfo& repeat) {
        const QFUnitInstance* unit = repeat.slot->Unit();
        const ActiveSkill* skill = unit ? unit->GetRealActiveSkill(repeat.target_set.skill_index, true) : nullptr;
        return !skill || ActiveSkillSys::IsHavePattern(*skill, pattern);
    });
}

// Matches by unit_id and looks only at who acts. A counter aimed at this unit stays queued and is
// refused in Trigger_COUNTER if the target no longer lives.
void ActionQueues::InitAttackQueue(const BattleSquadSlot& slot) {
    const auto isItsOwn = [&](const auto& entry) { return entry.slot->unit_id == slot.unit_id; };
    std::erase_if(counterNormalSkillQueue, isItsOwn);
    std::erase_if(repeatSkillQueue, isItsOwn);
    std::erase_if(additionRepeatSkillQueue, isItsOwn);
    std::erase_if(additionSKillQueue, isItsOwn);
}

void ActionQueues::Clear() {
    counterNormalSkillQueue.clear();
    repeatSkillQueue.clear();
    additionRepeatSkillQueue.clear();
    additionSKillQueue.clear();
    awakenedActiveSkillQueue.clear();
}

// The order is the priority, and evaluation stops at the first true. Each step removes at most one
// entry, and a refused one lets the next queue have its turn in the same call: a sealed counter is
// dropped and a waiting repeat can start at once.
bool ActionQueues::Trigger() {
    return Trigger_COUNTER() || Trigger_REPEAT_SKILL() || Trigger_ADDTION_REPEAT_SKILL() || Trigger_ADDTION_SKILL();
}

bool ActionQueues::Trigger_COUNTER() {
    const auto counter = TakeOldest(counterNormalSkillQueue);
    if (!counter) return false;
    // A counter whose own unit has fallen uses up the frame without an action, unlike the refusals
    // on the next line, which let the later queues try.
    if (!counter->slot->IsExistLivingUnit()) return true;
    if (!counter->target_slot->IsExistLivingUnit() || IsSealedFor(*counter->slot, false)) return false;
    counter->slot->actions.HitCounter(*counter->target_slot, counter->is_normal_attacked);
    return true;
}

// One entry is taken per call, so if the oldest repeat is impossible the next one waits for a
// later call.
bool ActionQueues::Trigger_REPEAT_SKILL() {
    const auto repeat = TakeOldest(repeatSkillQueue);
    if (!repeat || !repeat->IsPossible()) return false;
    repeat->slot->actions.HitRepeat(repeat->target_set, repeat->bOtherTarget);
    return true;
}

bool ActionQueues::Trigger_ADDTION_REPEAT_SKILL() {
    const auto repeat = TakeOldest(additionRepeatSkillQueue);
    if (!repeat || !repeat->IsPossible()) return false;
    repeat->slot->actions.HitAddtionRepeat(repeat->target_set, repeat->bOtherTarget, repeat->bAwakend);
    return true;
}

bool ActionQueues::Trigger_ADDTION_SKILL() {
    const auto addition = TakeOldest(additionSKillQueue);
    if (!addition || !addition->slot->IsExistLivingUnit() || !HasSkill(*addition->slot, addition->skill_index))
        return false;
    // Index -1 is tested against the seal on normal attacks, any other index against the seal on
    // active skills.
    if (IsSealedFor(*addition->slot, addition->skill_index != kNormalAttack)) return false;
    addition->slot->actions.HitAddtion(addition->skill_index);
    return true;
}

// --- Awakened skills

void ActionQueues::AddAwakenedActiveSkill(BattleSquadSlot& slot, BattleSquadSlot* target,
                                          std::shared_ptr<const ActiveSkill> skill, int32_t createType) {
    // The shared pointer keeps the skill alive while the entry waits. The target may be null.
    awakenedActiveSkillQueue.push_back({&slot, target, std::move(skill), createType});
}

// Compares the squad and not the slot, so an entry of a squad mate counts too. Pattern, target and
// timing must all agree with the first pattern of the queued skill.
bool ActionQueues::HaveBatteleStartByPet(const BattleSquadSlot& slot, const AwakenedSkill& awakenedSkill) const {
    return std::ranges::any_of(awakenedActiveSkillQueue, [&](const AwakenedActiveSkillInfo& entry) {
        if (entry.awakendSkillCreateType != static_cast<int32_t>(AwakenedSkillInstance::CREATE_TYPE::PET)) return false;
        const ActiveSkillPatternInfo& first = entry.skill->MainSPI();
        return first.checkTiming == static_cast<int32_t>(AwakenedSkillSys::ApplyTiming::BATTLE_START) &&
               first.pattern == awakenedSkill.apply_pattern && first.target == awakenedSkill.apply_target &&
               entry.slot->squad_type == slot.squad_type;
    });
}

// Lets a caller see that a revival is already waiting. It has to be one the unit casts on itself;
// a revival queued by a squad mate does not count.
bool ActionQueues::HaveResurrectionAndMySelfAwakenedActiveSKillQueue(const BattleSquadSlot& slot) const {
    return std::ranges::any_of(awakenedActiveSkillQueue, [&](const AwakenedActiveSkillInfo& entry) {
        return IsCastOnItself(entry, slot) &&
               std::ranges::count(ActivePattern::kRevivals, entry.skill->MainSPI().pattern) > 0;
    });
}

bool ActionQueues::HaveHPStaticPatternAwakenedActiveSKillQueue(const BattleSquadSlot& slot) const {
    return std::ranges::any_of(awakenedActiveSkillQueue, [&](const AwakenedActiveSkillInfo& entry) {
        return IsCastOnItself(entry, slot) && ActiveSkillSys::IsHaveHPStaticPattern(*entry.skill);
    });
}

}  // namespace gh
