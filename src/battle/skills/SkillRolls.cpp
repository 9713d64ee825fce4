/*
 * Answers the yes-or-no questions of an action that hang on luck: critical hits, counters, bonus
 * attacks, and whether a buff or debuff takes hold. The chances meet in RollChance, which sets a
 * percentage against a number drawn by BattleTargetSet. For debuffs there are two rolls in a row,
 * first the buff's own chance and then the target's resistance, and a failed first roll leaves the
 * second undrawn. CheckADDSkill_By_Buff builds on the same rolls to let buffs of the attacker and
 * the defender lay further buffs on the other side.
 */
#include "battle/skills/SkillUse.h"

namespace gh {
namespace {

// Hundredths of a percent count.
bool RollChance(float percent) {
    // The percentage is cut, not rounded: 12.345 becomes 1234, and a draw of 1234 still succeeds
    // because equality counts.
    return FloorToInt(percent * 100) >= BattleTargetSet::JudgeRandValue();
}

// True means that the debuff gets through. A resistance of 30 leaves a roll at 70 percent, while 0
// or less passes without drawing a number. A resisted debuff shows its text and fires its hook
// here, so callers need not.
bool OvercomesResistance(BattleSquadSlot& off, BattleSquadSlot& def) {
    const float resistance = UnitIn(def).ability.midEnvAbility.DEBUFF_RESISTANCE();
    if (resistance <= 0 || RollChance(100 - resistance)) return true;
    def.ShowText(EffectText::DEBUFF_RESISTANCE);
    ActiveSkillSys::Check_DEBUFF_RESISTANCE(&off, &def);
    return false;
}

// Each of the holder's buffs of that pattern has its chance to lay the buff that it names on the other unit.
void CastAddedBuffs(BattleSquadSlot& holder, BattleSquadSlot& receiver, int32_t pattern) {
    const auto triggers = holder.buffDish.Select([=](const BuffInstance& buff) { return PatternOf(buff) == pattern; });
    for (const auto& trigger : triggers) {
        // The trigger's own row carries both parts: value is the percentage, and invoke_rsc_id is
        // the buff to lay. A trigger that fails or names no known buff is skipped, and the next
        // one still gets its turn.
        if (!ActiveSkillSys::IsSuccessSpellAddBuff(holder, receiver, trigger->Row().value)) continue;
        const Buff* added = NeededBuffRow(trigger->Row().invoke_rsc_id);
        if (!added) continue;
        // The hook for debuffs runs before the spell, whether or not the debuff then takes hold.
        if (IsDebuff(*added)) ActiveSkillSys::Check_Debuff_Apply(holder, receiver, false);
        const bool tookHold = receiver.buffDish.Spell({.buff_rsc_id = added->buff_rsc_id,
                                                       .attacker_atk = FinalStats(holder).ATK(),
                                                       .attacker_slot = &holder,
                                                       .bSeedOfLifeBuff = true});
        if (tookHold) receiver.ShowPatternText(added->pattern_rsc_id);
    }
}

}  // namespace

// --- Around a hit

bool ActiveSkillSys::IsSuccessNegativePattern(Slot& off, Slot& def, float accuracyRate) {
    return RollChance(UnitIn(off).ability.GetAccuracyRate(&off, &def, accuracyRate));
}

// The rate is rolled first even if a critical is already promised, so a promise does not change
// how many numbers are drawn. miss goes in and out: a rolled critical cannot undo a miss, but a
// promised one or a sleeping target turns it into a hit.
bool ActiveSkillSys::IsCriticalHIT(Slot& off, Slot& def, bool bCounter, bool& miss) {
    const bool rolled = RollChance(UnitIn(off).ability.GetFinalCriticalRate(&off, &def, bCounter));
    int32_t& promised = off.awakenedSkillDish.GetBattleInfo().NEXT_ATTACK_CRITICAL_COUNT;
    const bool isPromised = promised >= 1;
    if (isPromised) promised = 0;
    const bool critical = isPromised || (rolled && !miss) || def.buffDish.IsExistBuff_SLEEP();
    if (critical) miss = false;
    return critical;
}

bool ActiveSkillSys::IsCriticalCURE(const QFUnitInstance& caster) {
    return RollChance(caster.ability.FinalCriticalHealRate());
}

bool ActiveSkillSys::IsCounterATK(Slot& def) {
    return RollChance(FinalStats(def).COUNTER_RATE());
}

// The roll stands last, so no number is drawn for follow-up attacks, for an action without a
// target, or when the first target is on the attacker's own side.
bool ActiveSkillSys::IsBonusATK(Slot& off, const BattleLog& log) {
    const BattleTargetSquad* first = log.targetSet.FirstTarget();
    return IsBonusATKType(log) && first && first->SquadType() != off.squad_type &&
           RollChance(FinalStats(off).BONUS_ATK_RATE_ONE());
}

bool ActiveSkillSys::IsBonusATKType(const BattleLog& log) {
    return !log.counter_type && !log.repeat_type && !log.addition_type && !log.addition_repeat_type;
}

bool ActiveSkillSys::IsBonusATKChangeTarget(const Slot& slot) {
    constexpr int32_t kHeroWhoSeeksNewTargets = 372497;
    return slot.Unit() && slot.Unit()->rsc_id == kHeroWhoSeeksNewTargets;
}

// --- Of buffs

bool ActiveSkillSys::IsSuccessProbMustBuff(int32_t chance) {
    return RollChance(static_cast<float>(chance));
}

bool ActiveSkillSys::IsSuccessSpellBuff(Slot& off, Slot& def, const Buff& buff, int32_t chance) {
    return IsSuccessProbMustBuff(chance) && (!IsDebuff(buff) || OvercomesResistance(off, def));
}

// Unlike IsSuccessSpellBuff, this does not look at what kind of buff is to be laid: resistance is
// asked for in either case.
bool ActiveSkillSys::IsSuccessSpellAddBuff(Slot& off, Slot& def, int32_t chance) {
    return IsSuccessProbMustBuff(chance) && OvercomesResistance(off, def);
}

void ActiveSkillSys::CheckADDSkill_By_Buff(Slot& off, Slot& def) {
    if (off.buffDish.IsExitstBuff_AddSkill_By_Attack()) AddSkill_By_Attack(off, def);
    if (def.buffDish.IsExitstBuff_AddSkill_By_Defence()) AddSkill_By_Defence(off, def);
}

void ActiveSkillSys::AddSkill_By_Attack(Slot& off, Slot& def) {
    CastAddedBuffs(off, def, SkillPatternInfo::ADD_SKILL_BY_ATTACK);
}

// The roles turn round here: the defender holds the triggers, and the attacker receives what they
// name.
void ActiveSkillSys::AddSkill_By_Defence(Slot& off, Slot& def) {
    CastAddedBuffs(def, off, SkillPatternInfo::ADD_SKILL_BY_DEFENCE);
}

}  // namespace gh
