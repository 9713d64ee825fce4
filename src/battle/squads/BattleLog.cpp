/*
 * Fills and answers questions about the record of one action. A filling method expects a cleared
 * record, sets the actor and skill, may swap in an enhanced or specially made skill, and only then
 * chooses targets, because targeting reads the skill that is finally used. Ticks and single
 * awakened passes set only the actor and a flag, so their skill stays null.
 */
#include "battle/squads/BattleLog.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "battle/targeting/TargettingScope.h"
#include "engine/base/Random.h"
#include "features/costumes/CostumeManager.h"

namespace gh {

void BattleLog::Clear() {
    targetSet.Clear();
    targetSet_MainTarget.Clear();
    // The target markers belong to the battle, not to the record, and there may be no battle.
    if (Battle* battle = Battle::Instance()) battle->targetScope.Clear();

    // May point into madeSkill_, so both are dropped together.
    skill = nullptr;
    madeSkill_.reset();
    attack_slot = nullptr;
    counter_type = repeat_type = addition_type = addition_repeat_type = false;
    isExistSingleAwakenedSkill = isExistContinuousBuff = bEnhancedActiveSkill = false;
    damageList.clear();
    variableTargetCountList.clear();
    texts.clear();
    variablebuffDuration = 0;
    playST = PLAY_STATE::FORWARD_START;
}

// --- Filling

// A costume may bring its own look of the skill.
void BattleLog::SetActor(BattleSquadSlot& slot, ActiveSkill& played) {
    attack_slot = &slot;
    skill = &played;
    const int32_t costume = Required(slot.Unit(), "The acting unit").CostumeRscId();
    // Written into the skill itself, not the record, so it is set anew for whoever acts with it.
    played.effect_rsc_id =
        CostumeManager::GetUnitSkillEffectIdBySkillAndCostumeRscId(played.active_skill_rsc_id, costume);
}

void BattleLog::CalEnhancedActiveSkill() {
    // Either call may decline, and then the action goes on with the plain skill.
    if (!EnhancedActiveSkillSys::Apply(*attack_slot, *skill, false)) return;
    auto enhanced = EnhancedActiveSkillSys::GetEnhancedActiveSkill(*skill);
    if (!enhanced) return;
    // The record must own the enhanced skill, since the skill member is only a raw pointer to it.
    madeSkill_ = std::move(enhanced);
    skill = madeSkill_.get();
    bEnhancedActiveSkill = true;
}

void BattleLog::TargetMainPattern() {
    ActiveSkillSys::Targeting_MainPattern(*skill, *attack_slot, *this);
}

void BattleLog::SetBattleLog_Normal(BattleSquadSlot& slot, ActiveSkill& normalSkill) {
    SetActor(slot, normalSkill);
    TargetMainPattern();
}

void BattleLog::SetBattleLog_Preview(BattleSquadSlot& slot, ActiveSkill& previewed) {
    SetBattleLog_Normal(slot, previewed);
}

void BattleLog::SetBattleLog_Skill(BattleSquadSlot& slot, ActiveSkill& activeSkill) {
    SetActor(slot, activeSkill);
    CalEnhancedActiveSkill();
    TargetMainPattern();
}

// A counter is one plain blow, whatever else the unit's normal attack does.
void BattleLog::SetBattleLog_Counter(BattleSquadSlot& slot, BattleSquadSlot& target, bool isNormalAttacked) {
    ActiveSkill& normal = slot.SkillAt(-1);
    if (normal.MainSPI().pattern != ActivePattern::HIT_PERCENT_NORMAL) {
        madeSkill_ = ActiveSkillSys::MakeNormalSkilll(normal, ActivePattern::HIT_PERCENT_NORMAL, 100, 0);
    }
    // On a cleared record madeSkill_ is set only if the normal attack had to be replaced above.
    SetActor(slot, madeSkill_ ? *madeSkill_ : normal);
    counter_type = true;
    isNormalAttackedCounter = isNormalAttacked;
    // Aims at the given target instead of letting the main pattern choose.
    ActiveSkillSys::Targeting_CounterPattern(target, *this);
}

// Shared by both kinds of repeat. With bOtherTarget the main pattern chooses afresh and only the
// skill index is taken over; otherwise the queued targets are copied as they are.
void BattleLog::SetRepeatOf(BattleSquadSlot& slot, const BattleTargetSet& queued, bool bOtherTarget) {
    SetActor(slot, slot.SkillAt(queued.skill_index));
    if (queued.IsUseSKill()) CalEnhancedActiveSkill();
    if (bOtherTarget) {
        targetSet.skill_index = queued.skill_index;
        TargetMainPattern();
        ++targetSet.repeat_count;
    } else {
        targetSet.Clone(queued);
    }
}

void BattleLog::SetBattleLog_Repeat(BattleSquadSlot& slot, const BattleTargetSet& queued, bool bOtherTarget) {
    repeat_type = true;
    SetRepeatOf(slot, queued, bOtherTarget);
}

void BattleLog::SetBattleLog_Addition_Repeat(BattleSquadSlot& slot, const BattleTargetSet& queued, bool bOtherTarget) {
    addition_repeat_type = true;
    SetRepeatOf(slot, queued, bOtherTarget);
    // Overrides whatever count SetRepeatOf has counted or copied.
    targetSet.repeat_count = 0;
}

void BattleLog::SetBattleLog_Addition(BattleSquadSlot& slot, ActiveSkill& added) {
    addition_type = true;
    SetActor(slot, added);
    // Asks the record's own target set before targeting has run, so the answer rests on what the
    // caller has put there.
    if (targetSet.IsUseSKill()) CalEnhancedActiveSkill();
    TargetMainPattern();
}

void BattleLog::SetBattleLog_ContinuousBuff(BattleSquadSlot& slot) {
    attack_slot = &slot;
    isExistContinuousBuff = true;
}

void BattleLog::SetBattleLog_SingleAwakenedSkill(BattleSquadSlot& slot) {
    attack_slot = &slot;
    isExistSingleAwakenedSkill = true;
}

// --- Questions

bool BattleLog::IsActiveSkill() const {
    using enum ATTACK_TYPE;
    return attackType == ACTIVESKILL || attackType == REPEAT_ACTIVESKILL ||
           attackType == REPEAT_ONCE_ACTIVESKILL_BY_AWAKEND;
}

bool BattleLog::IsDiedAttacker() const {
    return Attacker().IsDiedUnit();
}

bool BattleLog::IsStunningAttacker() const {
    return Attacker().IsStunning();
}

bool BattleLog::IsWorldBoss() const {
    return Attacker().IsUnit(&Unit::IsWorldBoss);
}

bool BattleLog::IsExistTargetSquad() const {
    // Positions alone are enough, even if no unit stands among the targets.
    return !targetSet.targetDic.empty() || !targetSet.posList.empty();
}

bool BattleLog::CheckPattern2() const {
    if (!skill || skill->activeSkillPatternInfo.size() < 2) return false;
    const int32_t percent = skill->activeSkillPatternInfo[1].prob;
    // With a prob of 30 a draw of 12.5 fires and one of 64 does not; from 100 on nothing is drawn.
    return percent >= 100 || Random::Real(0, 100) <= static_cast<float>(percent);
}

int32_t BattleLog::GetVariableTargetCountList(size_t index) const {
    return index < variableTargetCountList.size() ? variableTargetCountList[index] : 0;
}

int32_t BattleLog::GetMaxValueVariableTargetCountList() const {
    // Never below 0: {2, 3, 1} gives 3, and an empty list gives 0.
    return variableTargetCountList.empty() ? 0 : std::max(std::ranges::max(variableTargetCountList), 0);
}

int32_t BattleLog::HitCountOf(size_t targetIndex) const {
    // Once the list has entries, the skill's count no longer matters: with {2, 3}, target 2 gets 0
    // hits. With an empty list the skill must be set.
    return variableTargetCountList.empty() ? skill->count : GetVariableTargetCountList(targetIndex);
}

BattleSquadSlot& BattleLog::Attacker() const {
    return Required(attack_slot, "The acting slot");
}

const SkillEffect& BattleLog::SkillEF() const {
    // Raises the same error for a missing skill as for a skill without an effect row.
    return Required(skill ? ActiveSkillSys::GetEffect(*skill) : nullptr, "The effect row of the skill");
}

BattleBundle& BattleLog::Bundle() const {
    return Battlefield::Bundle(use_type);
}

}  // namespace gh
