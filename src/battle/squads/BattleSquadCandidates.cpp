// The skills that a squad offers the skill AI, one family at a time.

#include <algorithm>

#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/SkillAI.h"
#include "battle/targeting/SkillTrial.h"

namespace gh {
namespace {

// Without rolls the trial has no say and the answer is yes; with them, the found and counted
// targets go to the skill AI.
bool IsWorthIt(const SkillTrial& trial, bool rolls) {
    return !rolls || SkillAI::CheckUseActiveSkill(trial.Found(), trial.Counted());
}

// Walks the unsealed living in slot order and their skills in index order, so the list keeps that
// order. With flowing false it offers the skills that are ready, with true those still cooling.
// The cool time is compared first, so qualifies, which often runs a trial, is only asked about
// skills in the wanted state. Entries are appended without looking at what the list holds: a skill
// that fits two families enters once for each.
void Offer(const BattleSquad& squad, BattleSquad::Candidates& list, bool flowing, auto&& qualifies) {
    for (BattleSquadSlot* slot : squad.Unsealed()) {
        if (slot->IsFriendAndDisableSkillAI() || slot->IsChangeSlotAndDisableSkillAI()) continue;
        for (int index = 0; index < slot->SkillCount(); ++index) {
            if (slot->GetSkillCooltime(index).IsFlowing() == flowing && qualifies(*slot, slot->SkillAt(index))) {
                list.push_back({slot, index});
            }
        }
    }
}

// The result matters only as above 0 or not. For the two debuff patterns the dead of the caster's
// squad are counted instead of the trial's targets.
int32_t RevivableCount(const BattleSquadSlot& caster, const SkillTrial& trial) {
    const int32_t dead = caster.GetBattleSquad()->SquadDiedCount();
    if (ActiveSkillSys::IsHavePattern(trial.skill, ActivePattern::RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF))
        return dead;
    if (!ActiveSkillSys::IsHavePattern(trial.skill, ActivePattern::RESURRECT_BY_PARTICULAR_DEBUFF))
        return trial.Found();
    // The dead count only while the opponents carry this debuff. With three dead and the debuff
    // present the answer is 3; without it, or with an id below 1, it is 0.
    const int32_t debuff = trial.skill.buff1_rsc_id;
    return debuff >= 1 && caster.GetOpponentBattleSquad()->IsExistBuffByBuffRscId(debuff) ? dead : 0;
}

// Finding nothing rejects the skill before the skill AI is asked, even when rolls is set.
bool FindsSomethingToRemove(BattleSquadSlot& slot, const ActiveSkill& skill, bool rolls) {
    const SkillTrial trial = SkillTrial::Enhanced(slot, skill);
    return trial.Found() > 0 && IsWorthIt(trial, rolls);
}

// The more of its targets' cool times it would change, the likelier it is used.
bool ChangesCoolTimes(BattleSquadSlot& slot, const ActiveSkill& skill, bool rolls, auto&& wouldChange) {
    // Two targets with three skills each, four of whose cool times would change, give changed 4
    // and total 6. Without a target both stay 0 and the skill is rejected.
    int32_t changed = 0, total = 0;
    for (BattleSquadSlot* target : SkillTrial::Enhanced(slot, skill).Targets()) {
        changed += static_cast<int32_t>(std::ranges::count_if(target->CoolTimes(), wouldChange));
        total += target->SkillCount();
    }
    return changed > 0 && (!rolls || SkillAI::CheckUseActiveSkill(changed, total));
}

}  // namespace

void BattleSquad::PutUsableSummonSkill(Candidates& list, bool cooltime_flowing) const {
    // The pattern alone decides: no trial is run and nothing is rolled.
    Offer(*this, list, cooltime_flowing,
          [](BattleSquadSlot&, const ActiveSkill& skill) { return ActiveSkillSys::IsHaveSummonPattern(skill); });
}

void BattleSquad::PutUsableResurrectSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const {
    Offer(*this, list, cooltime_flowing, [=](BattleSquadSlot& slot, const ActiveSkill& skill) {
        // This test comes first so that no trial is run for skills that revive nobody.
        if (!ActiveSkillSys::IsHaveAnyPattern(skill, ActivePattern::kRevivals)) return false;
        const SkillTrial trial = SkillTrial::Enhanced(slot, skill);
        // The two halves may count differently: the first can go by the dead of the squad, while
        // the second always goes by the trial's own numbers.
        return RevivableCount(slot, trial) > 0 && IsWorthIt(trial, bCheckUseActiveSkill);
    });
}

void BattleSquad::PutUsableCureSkill(Candidates& list, bool cooltime_flowing) const {
    Offer(*this, list, cooltime_flowing, [](BattleSquadSlot& slot, const ActiveSkill& skill) {
        // One target at half its hit points or below is enough, and nothing is rolled.
        return ActiveSkillSys::IsHaveCurePattern(skill) &&
               std::ranges::count_if(SkillTrial::Enhanced(slot, skill).Targets(), &BattleSquadSlot::IsAtHalfHP) > 0;
    });
}

void BattleSquad::PutUsableDebuffUnspellSkill(Candidates& list, bool cooltime_flowing,
                                              bool bCheckUseActiveSkill) const {
    Offer(*this, list, cooltime_flowing, [=](BattleSquadSlot& slot, const ActiveSkill& skill) {
        return ActiveSkillSys::IsHaveDebuffUnspellPattern(skill) &&
               FindsSomethingToRemove(slot, skill, bCheckUseActiveSkill);
    });
}

void BattleSquad::PutUsablebuffUnspellSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const {
    Offer(*this, list, cooltime_flowing, [=](BattleSquadSlot& slot, const ActiveSkill& skill) {
        return ActiveSkillSys::IsHaveBuffUnspellPattern(skill) &&
               FindsSomethingToRemove(slot, skill, bCheckUseActiveSkill);
    });
}

void BattleSquad::PutUsableReduceCooltimeSkill(Candidates& list, bool cooltime_flowing,
                                               bool bCheckUseActiveSkill) const {
    Offer(*this, list, cooltime_flowing, [=](BattleSquadSlot& slot, const ActiveSkill& skill) {
        constexpr auto kShareDiversity = ActivePattern::OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD;
        // This pattern works from the caster's diversity buff, so without one the skill is turned
        // down before its targets are sought. Only the main pattern is compared.
        if (skill.MainSPI().pattern == kShareDiversity && !slot.buffDish.IsExistBuff_DIVERSITY()) return false;
        // A cool time that is not running has nothing to shorten, so only flowing ones count as
        // changed.
        return ActiveSkillSys::IsHaveReduceCoolTimePattern(skill) &&
               ChangesCoolTimes(slot, skill, bCheckUseActiveSkill, &SkillCoolTime::IsFlowing);
    });
}

void BattleSquad::PutUsableExtendCooltimeSkill(Candidates& list, bool cooltime_flowing,
                                               bool bCheckUseActiveSkill) const {
    Offer(*this, list, cooltime_flowing, [=](BattleSquadSlot& slot, const ActiveSkill& skill) {
        // Skills whose cool time is already at its maximum do not count, since it could not grow.
        return ActiveSkillSys::IsHaveExtendCoolTimePattern(skill) &&
               ChangesCoolTimes(slot, skill, bCheckUseActiveSkill, std::not_fn(&SkillCoolTime::IsCooltimeMax));
    });
}

bool BattleSquad::PutUsableETCSkill(Candidates& list, bool cooltime_flowing, bool bFirstChoice,
                                    bool bBattleStart) const {
    Offer(*this, list, cooltime_flowing, [=](BattleSquadSlot& slot, const ActiveSkill& skill) {
        // At the start of the battle only the first-skill filter applies and bFirstChoice has no
        // effect. Later the priority filter applies, unless bFirstChoice lifts it.
        const bool isKeptBack = bBattleStart ? SkillAI::CheckFilterFirstSkill(skill)
                                             : !bFirstChoice && SkillAI::CheckFilterPrioritySkill(skill);
        // A summon passes without a trial; other skills need at least one target found.
        return !isKeptBack &&
               (ActiveSkillSys::IsHaveSummonPattern(skill) || SkillTrial::Enhanced(slot, skill).Found() > 0);
    });
    // Speaks of the whole list, so entries from an earlier call also make it true.
    return !list.empty();
}

void BattleSquad::MakeSortedSkillListByRemainedSkillcooltime(Candidates& list) const {
    // Gathered apart, so the filter below sees only these skills and leaves what the caller
    // already had in the list untouched.
    Candidates cooling;
    Offer(*this, cooling, true, [](BattleSquadSlot&, const ActiveSkill&) { return true; });
    std::ranges::copy_if(cooling, std::back_inserter(list), [](const SkillAIInfo& candidate) {
        return candidate.slot->GetSkillCooltime(candidate.skill_index).RemainCooltime() > 0;
    });
}

// The dead and the sealed are not looked at, so a squad with nobody unsealed answers false.
bool BattleSquad::CheckCooltimeFlowing() const {
    return std::ranges::any_of(Unsealed(), [](BattleSquadSlot* slot) {
        return std::ranges::any_of(slot->CoolTimes(), &SkillCoolTime::IsFlowing);
    });
}

}  // namespace gh
