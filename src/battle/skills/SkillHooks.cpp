/*
 * Tells the awakened skills what happens in battle: the checks turn its moments into timings and
 * pass them to AwakenedSkillSys with the units concerned. Fire sends a timing without the action's
 * log, FireInAction sends the log with it. Around a skill entry the ready checks come first, then
 * the handler, then Check_Attack_After. Counters kept for a unit are raised before the timings
 * that follow them, so the awakened skills find the new numbers, and two debuff checks read back
 * turns once their timing has fired.
 */
#include "battle/skills/SkillUse.h"
#include "battle/targeting/AwakenedSkillSys.h"

namespace gh {
namespace {

using HookTiming = AwakenedSkillSys::ApplyTiming;
using HookCondition = AwakenedSkillSys::ApplyCondition;

constexpr int32_t kAnyCondition = -1;

bool Fire(HookTiming timing, BattleSquadSlot* obj, BattleSquadSlot* def = nullptr, int32_t temp = 0,
          bool isCri = false) {
    return AwakenedSkillSys::ApplyAwakenedSkill(timing, obj, def, temp, isCri);
}

void FireInAction(HookTiming timing, BattleSquadSlot& obj, BattleSquadSlot* def, BattleLog& log) {
    AwakenedSkillSys::ApplyAwakenedSkill(timing, &obj, def, 0, false, &log);
}

AwakenedSkillBattleInfo& CountersOf(BattleSquadSlot& slot) {
    return slot.awakenedSkillDish.GetBattleInfo();
}

// One attack skill notes whom it has struck; the next lets the awakened skills compare.
void RecallPreviousTargets(const SkillUse& use) {
    constexpr auto kCondition = static_cast<int32_t>(HookCondition::TARGET_SAME_PREV_ATTACK_ACTIVESKILL);
    for (const SkillTarget target : use.LivingTargets()) {
        if (!use.caster.awakenedSkillDish.IsHavePrevAttackList()) {
            CountersOf(use.caster).AddPrevAttackTarget(target.slot.GetSlotCampBoardIndex());
            continue;
        }
        for (const HookTiming timing : {HookTiming::ATTACK_AFTER, HookTiming::ATTACK_AFTER_AND_DEFENCE_AFTER}) {
            AwakenedSkillSys::ApplyAwakenedSkill(timing, &use.caster, &target.slot, 0, false, nullptr, kCondition);
        }
    }
}

}  // namespace

// --- The course of the battle

void ActiveSkillSys::Check_BATTLE_START(Slot& slot) {
    Fire(HookTiming::BATTLE_START, &slot);
}

void ActiveSkillSys::Check_WAVE_START(Slot& slot) {
    Fire(HookTiming::WAVE_START, &slot);
}

void ActiveSkillSys::Check_TURN_START(Slot& slot) {
    Fire(HookTiming::TURN_START, &slot);
}

// --- Attacking

void ActiveSkillSys::Check_Attack_Ready(const SkillUse& use, bool first) {
    // A skill with two attack entries raises ATTACK_COUNT by 2 and the active-skill counters by 1.
    // When the same skill comes as a repeat, first is false and just ATTACK_COUNT rises.
    AwakenedSkillBattleInfo& counters = CountersOf(use.caster);
    if (IsAttackPattern(use.entry)) {
        ++counters.ATTACK_COUNT;
        Fire(HookTiming::ATTACK_READY, &use.caster);
    }
    if (use.IsNormalAttack()) return;
    if (first) {
        ++counters.ACTIVE_SKILL_COUNT;
        ++counters.ACTIVE_SKILL_COUNT_FOR_CARD;
        counters.SetUsedActiveSkill(GetRSC(use.skill.active_skill_rsc_id));  // An enhanced one ends with its action.
    }
    // Fires for later entries too, as first is not asked here. Skills made by awakened skills are
    // left out, since one made at this timing could otherwise set it off again.
    if (!use.skill.bMadeByAwaken) Fire(HookTiming::ACTIVE_READY, &use.caster);
}

void ActiveSkillSys::Check_Attack_Ready_Exclude_NormalAttack(const SkillUse& use, bool isFirstPattern) {
    const bool isNormal = isFirstPattern ? use.IsNormalAttack() : use.skill.bNormalSkill;
    if (IsAttackPattern(use.entry) && !isNormal) Fire(HookTiming::ATTACK_READY_EXCLUDE_NORMAL_ATTACK, &use.caster);
}

void ActiveSkillSys::Check_Attack_Before(const SkillUse& use, Slot& def) {
    // The two tests are independent: an attack entry of an active skill fires both timings, a
    // normal attack the first, and an entry of an active skill that does not attack the second.
    if (IsAttackPattern(use.entry)) Fire(HookTiming::ATTACK_BEFORE, &use.caster, &def);
    if (!use.IsNormalAttack() && !use.skill.bMadeByAwaken) Fire(HookTiming::ACTIVE_BEFORE, &use.caster, &def);
}

void ActiveSkillSys::Check_Attack_Now(Slot& off, Slot& def, int32_t amount, bool critical) {
    Fire(HookTiming::ATTACK_NOW, &off, &def, amount, critical);
}

void ActiveSkillSys::Check_Attack_After(const SkillUse& use, bool isFirstPattern) {
    if (IsAttackPattern(use.entry)) {
        // Casts granted by awakened skills neither note nor compare targets, so they do not
        // disturb the list kept for the unit's own active skills.
        const bool isGranted =
            use.skill.bMadeByAwaken || use.log.attackType == BattleLog::ATTACK_TYPE::REPEAT_ONCE_ACTIVESKILL_BY_AWAKEND;
        if (!isGranted && !use.IsNormalAttack()) RecallPreviousTargets(use);
        // No defender is named, so the timing goes out once for the entry however many targets it
        // had.
        FireInAction(HookTiming::ATTACK_AFTER, use.caster, nullptr, use.log);
        FireInAction(HookTiming::ATTACK_AFTER_AND_DEFENCE_AFTER, use.caster, nullptr, use.log);
    }
    // A skill with three entries fires the timing below once, with its first. A repeat fires it
    // again, as AffectPattern does not hold repeats back here.
    if (use.skill.bMadeByAwaken || !isFirstPattern) return;
    FireInAction(use.IsNormalAttack() ? HookTiming::NORMAL_SKILL_AFTER : HookTiming::ACTIVE_AFTER, use.caster, nullptr,
                 use.log);
}

void ActiveSkillSys::Check_Critical_Success(Slot& off, Slot& def, int32_t amount, bool critical) {
    Fire(HookTiming::CRITICAL_SUCCESS, &off, &def, amount, critical);
}

void ActiveSkillSys::Check_Counter(Slot& off, BattleLog& log) {
    if (log.IsCounterAttack()) Fire(HookTiming::COUNTER_BY_ACTIVESKILL, &off);
}

// --- Defending

void ActiveSkillSys::Check_Defence_Before(Slot& off, Slot& def, BattleLog& log) {
    FireInAction(HookTiming::DEFENCE_BEFORE, off, &def, log);
}

void ActiveSkillSys::Check_Defence_Success(Slot& off, Slot& def) {
    Fire(HookTiming::DEFENCE_SUCCESS, &off, &def);
}

void ActiveSkillSys::Check_Defence_Success_First(Slot& off, Slot& def, bool normal) {
    Fire(HookTiming::DEFENCE_SUCCESS_FIRST, &off, &def, normal ? 1 : 0);
}

void ActiveSkillSys::Check_Defence_After(Slot& off, Slot& def, int32_t amount) {
    constexpr auto kCondition = static_cast<int32_t>(HookCondition::UNIT_PURPOSE_EQUAL);
    // Attacker and count are stored before the timings, so an awakened skill that answers them
    // already finds this blow counted.
    CountersOf(def).SetAttackedTarget(off.GetSlotCampBoardIndex());
    ++CountersOf(def).ATTACKED_COUNT;
    Fire(HookTiming::DEFENCE_AFTER, &off, &def, amount);
    // Check_Attack_After fires the same timing with no defender and 0; here it has the struck
    // unit, and 1 in place of the amount.
    Fire(HookTiming::ATTACK_AFTER_AND_DEFENCE_AFTER, &off, &def, 1);
    if (const Unit* row = def.UnitRSC()) {
        AwakenedSkillSys::ApplyTimingDefenceAfter(&off, &def, row->purpose, false, nullptr, kCondition);
    }
}

// --- Curing

void ActiveSkillSys::Check_Cure_Ready(Slot& off, Slot* def) {
    Fire(HookTiming::CURE_READY, &off, def);
}

void ActiveSkillSys::Check_Cure_Ready_ExceptionPattern(Slot& off, Slot* def, int32_t pattern) {
    // Fire has no room for a pattern, so the call is spelled out, with kAnyCondition filling the
    // argument before it.
    AwakenedSkillSys::ApplyAwakenedSkill(HookTiming::CURE_READY, &off, def, 0, false, nullptr, kAnyCondition, pattern);
}

void ActiveSkillSys::Check_Cure_Before(Slot& off, Slot& def) {
    Fire(HookTiming::CURE_BEFORE, &off, &def);
}

void ActiveSkillSys::Check_Cured_Before(Slot& off, Slot& def) {
    Fire(HookTiming::CURED_BEFORE, &off, &def);
}

void ActiveSkillSys::Check_Cure_After(Slot& off, Slot& def) {
    Fire(HookTiming::CURE_AFTER, &off, &def);
}

void ActiveSkillSys::Check_Cured_After(Slot& off, Slot& def) {
    Fire(HookTiming::CURED_AFTER, &off, &def);
}

// --- Buffs

void ActiveSkillSys::Check_buff_Apply(Slot& off, Slot& def, bool bySkill) {
    // Buffs that do not come from a skill fire nothing here, whereas Check_Debuff_Apply reports
    // those debuffs too and adds a second timing for a skill's.
    if (bySkill) Fire(HookTiming::BUFF_APPLY_BY_ACTIVESKILL, &off, &def);
}

void ActiveSkillSys::Check_Debuff_Apply(Slot& off, Slot& def, bool bySkill) {
    Fire(HookTiming::DEBUFF_APPLY, &off, &def);
    if (bySkill) Fire(HookTiming::DEBUFF_APPLY_BY_ACTIVESKILL, &off, &def);
}

void ActiveSkillSys::Check_DEBUFF_RESISTANCE(Slot* off, Slot* def) {
    Fire(HookTiming::DEBUFF_RESISTANCE, off, def);
}

void ActiveSkillSys::Check_buff_Recive(Slot* off, Slot* def) {
    Fire(HookTiming::BUFF_RECIVE, off, def);
}

int32_t ActiveSkillSys::Check_AKS_Debuff_Recive(Slot& off) {
    Fire(HookTiming::DEBUFF_RECIVE, &off);
    // The timing goes first because awakened skills may leave turns in the battle info while it
    // runs. They are read and then cleared, so that the next debuff does not get them a second
    // time.
    const int32_t turns = CountersOf(off).GetDebuffDuration();
    CountersOf(off).ClearDebuffDuration();
    return turns;
}

int32_t ActiveSkillSys::Check_AKS_Debuff_Recive_Groggy(Slot& off) {
    Fire(HookTiming::DEBUFF_RECIVE_GROGGY, &off);
    const int32_t turns = CountersOf(off).GetDebuffGroggyDuration();
    CountersOf(off).ClearDebuffGroggyDuration();
    return turns;
}

bool ActiveSkillSys::Check_CONT_DMG_Before(int32_t amount, Slot& off) {
    return Fire(HookTiming::CONT_DMG_BEFORE, &off, nullptr, amount);
}

void ActiveSkillSys::Check_CONT_DMG_After(int32_t amount, Slot& off) {
    Fire(HookTiming::CONT_DMG_AFTER, &off, nullptr, amount);
}

// --- Removals

void ActiveSkillSys::Check_Buff_Unspell_Resistance(Slot& off, Slot& def) {
    Fire(HookTiming::BUFF_UNSPELL_RESISTANCE, &off, &def);
}

void ActiveSkillSys::Check_Unspell_After(Slot* off, Slot* def) {
    Fire(HookTiming::UNSPELL_SKILL, off, def);
}

void ActiveSkillSys::Check_UnSpell_Skill_AFTER(Slot* off, Slot* def) {
    Fire(HookTiming::UNSPELL_BUFF_SKILL_AFTER, off, def);
}

void ActiveSkillSys::Check_Debuff_Unspell_After(Slot& off, Slot* def) {
    // The target stands as both units here, so it is the acting one for this timing. The second
    // timing goes out for off even when def is null.
    if (def) Fire(HookTiming::UNSPELL_DEBUFF_AFTER_TARGET_SLOT, def, def);
    Fire(HookTiming::DEBUFF_UNSPELL_AFTER, &off, def);
}

// --- Revivals

void ActiveSkillSys::Check_EnemyRebirth_After(Slot& off, int32_t count) {
    // With nobody revived nothing fires, unlike Check_HeroRebirth_After, which then fires with 0.
    if (count != 0) AwakenedSkillSys::ApplyAwakenedSkill_Squad(HookTiming::ENEMY_REBIRTH_BY_ACTIVESKILL, &off, count);
}

// The awakened skills get a tenth of the skill's remaining cool time for each who was revived.
void ActiveSkillSys::Check_HeroRebirth_After(Slot& off, const ActiveSkill& skill, int32_t count) {
    const ActiveSkill* own = off.GetSkill(skill);
    const SkillCoolTime* coolTime = own ? off.GetSkillCooltime(*own) : nullptr;
    const float remaining = coolTime ? static_cast<float>(coolTime->RemainCooltime()) : 0;
    // Five turns remaining and three revived give 5 * 10 / 100 * 3 = 1.5, floored to 1. Flooring
    // comes last; done for each unit it would give 0.
    Fire(HookTiming::HERO_REBIRTH_BY_ACTIVESKILL, &off, nullptr,
         FloorToInt(remaining * 10 / 100 * static_cast<float>(count)));
}

}  // namespace gh
