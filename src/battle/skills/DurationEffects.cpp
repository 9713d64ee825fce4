/*
 * Lengthens or shortens the buffs and debuffs that units already carry. DurationChanges ties skill
 * patterns to handlers, and a handler goes through the targets of the skill use, changes the
 * durations, shows a text and marks the target's entry as hit. The Durations functions hold the
 * steps that several handlers share. Where handlers differ only in direction, pattern or damage,
 * With binds those arguments so that each variant fits the table.
 */
#include "battle/skills/DurationEffects.h"

#include "battle/buffs/BuffSys.h"
#include "battle/skills/PatternHandlers.h"

namespace gh {

// Direction comes from the flag and not from the sign of turns. It neither checks that the unit
// has a buff nor marks the entry; both are left to the caller.
void Durations::ChangeBuffs(BattleSquadSlot& unit, bool longer, int32_t turns) {
    unit.buffDish.BuffDurationControl(longer, turns);
    unit.ShowText(longer ? EffectText::BUFF_DURATION_UP : EffectText::BUFF_DURATION_DOWN);
}

void Durations::ChangeDebuffs(BattleSquadSlot& unit, bool longer, int32_t turns) {
    unit.buffDish.DeBuffDurationControl(longer, turns);
    unit.ShowText(longer ? EffectText::DEBUFF_DURATION_UP : EffectText::DEBUFF_DURATION_REDUCE);
}

// Does the check and the marking that ChangeDebuffs leaves out, so a unit without debuffs gets no
// text and is not marked as hit.
void Durations::ProlongDebuffsIfAny(SkillTarget target, int32_t turns) {
    if (!target.slot.buffDish.IsExistDebuff()) return;
    ChangeDebuffs(target.slot, true, turns);
    target.entry.isHited = true;
}

// Prolongs the buff that the skill's first buff row describes, on a target that already carries
// its pattern. An unknown row or a missing pattern changes nothing.
void Durations::ProlongSkillsBuff(const SkillUse& use, SkillTarget target, int32_t turns, int32_t toldPattern,
                                  EffectText text) {
    BuffDish& buffs = target.slot.buffDish;
    const Buff* row = BuffSys::GetRSC(use.skill.buff1_rsc_id);
    if (!row || !buffs.IsExistBuffPattern(row->pattern_rsc_id)) return;
    // Buffs of awakened skills are looked up through a call of their own, so the skill's origin
    // decides which buffs are prolonged.
    if (use.skill.bMadeByAwaken) {
        buffs.DurationControlByBuffRscIdAndAwakend(true, turns, row->buff_rsc_id);
    } else {
        buffs.DurationControlByBuffRscId(true, turns, row->buff_rsc_id);
    }
    target.entry.isHited = true;
    // Other patterns are prolonged without a text.
    if (row->pattern_rsc_id == toldPattern) target.slot.ShowText(text);
}

// Serves the plain buff and debuff changes, with the type choosing the group, the direction and
// the source of the turns.
void ActiveSkillSys::AffectPatternBuffDuration(const SkillUse& use, BUFF_DURATION_TYPE type) {
    using enum BUFF_DURATION_TYPE;
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (type == BUFF_UP_BY_BUFF_COUNT) continue;
        if (type == DEBUFF_UP || type == DEBUFF_DOWN) {
            if (slot.buffDish.IsExistDebuff()) Durations::ChangeDebuffs(slot, type == DEBUFF_UP, use.Value());
        } else if (slot.buffDish.IsExistBuff()) {
            // The count types use a number of buffs as the turns: a target with 3 buffs loses 3
            // turns from them. The other count is the caster's, so the target's own number does
            // not matter there.
            const int32_t turns = type == BUFF_DOWN_BY_BUFF_COUNT      ? slot.buffDish.ExistBuffCount()
                                  : type == BUFF_DONW_BY_MY_BUFF_COUNT ? use.caster.buffDish.ExistBuffCount()
                                                                       : use.Value();
            Durations::ChangeBuffs(slot, type == BUFF_UP, turns);
        }
        // Reached also by a unit that had nothing to change, unlike in the handlers below, which
        // skip such units before marking.
        entry.isHited = true;
    }
    // Stands outside the loop, so it runs once per use, even if no target was left to change.
    if (use.skill.bMadeByAwaken) RunStepsAfterLastHit();
}

namespace PatternHandlers {
namespace {

// Names for the bare flags, so that the rows of the table can be read.
constexpr bool kLonger = true, kShorter = false;
constexpr bool kWithTick = true, kWithoutTick = false;

void AffectPatternGroggyDuration(const SkillUse& use, bool bUp) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (!slot.buffDish.IsExistBuffType_GROGGY()) continue;
        slot.buffDish.GroggyDurationControl(use.Value(), bUp);
        slot.ShowText(bUp ? EffectText::GROGGY_DURATION_RATE_UP : EffectText::GROGGY_DURATION_REDUCE);
        // Shortening can end the last groggy buff. The check is therefore repeated after the
        // change, and the unit's skill buttons are looked up again once it is free.
        if (!slot.buffDish.IsExistBuffType_GROGGY()) slot.buttons.DiscoverSkillButtons();
        entry.isHited = true;
    }
}

// bDamage is handed on to the buff dish; the table sets it only together with a longer duration.
void AffectPatternContDmgDuration(const SkillUse& use, bool bUp, bool bDamage) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (!slot.buffDish.IsExistBuffType_CONT_DMG()) continue;
        slot.buffDish.ContDmgDurationControl(use.Value(), bUp, bDamage);
        slot.ShowText(bUp ? EffectText::CON_DMG_DURATION_UP : EffectText::DOTDMG_DURATION_REDUCE);
        entry.isHited = true;
    }
}

// Narrower than the handler above: only continuous damage of the given pattern is prolonged, and
// units without it are skipped.
void ProlongAndTick(const SkillUse& use, int32_t pattern, EffectText text) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (!slot.buffDish.IsExistBuffPattern(pattern)) continue;
        slot.buffDish.ContDmgDurationControlUpByPattern(pattern, use.Value(), kWithTick);
        slot.ShowText(text);
        entry.isHited = true;
    }
}

constexpr auto AffectPatternBurnDuration = With<ProlongAndTick, SkillPatternInfo::BURN, EffectText::BURN_DURATION_UP>;
constexpr auto AffectPatternBleedDuration =
    With<ProlongAndTick, SkillPatternInfo::BLEED, EffectText::BLEED_ADDTIVE_ATK>;

void FanBurnsTwiceWhenAlone(const SkillUse& use) {
    AffectPatternBurnDuration(use);
    // Counts the caster's living squad after the first pass. When alone, a value of 2 is applied
    // in two separate passes of 2, and the second goes through the living targets afresh.
    if (SquadOf(use.caster).GetAliveSlotCount() <= 1) AffectPatternBurnDuration(use);
}

// A unit without a buff keeps its debuffs as they are.
void FavourTheBuffed(const SkillUse& use) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (!slot.buffDish.IsExistBuff()) continue;
        // Having a buff is the only condition. The same value lengthens the buffs and shortens the
        // debuffs, and both texts are shown.
        Durations::ChangeBuffs(slot, kLonger, use.Value());
        Durations::ChangeDebuffs(slot, kShorter, use.Value());
        entry.isHited = true;
    }
}

void ProlongOwnDebuff(const SkillUse& use) {
    // Goes through Targets() and not LivingTargets(), so this handler does not itself leave out
    // the fallen.
    for (const SkillTarget target : use.Targets()) {
        Durations::ProlongSkillsBuff(use, target, use.Value(), SkillPatternInfo::FASCINATED,
                                     EffectText::FASCINATED_DEBUFF_UP);
    }
}

// Turns the type into a template argument, which gives each type its own handler without a
// function written for it.
template <BUFF_DURATION_TYPE type>
constexpr auto ChangeDuration = With<ActiveSkillSys::AffectPatternBuffDuration, type>;

}  // namespace

// The rows are built at compile time and are static, so they outlive the call that returns them. A
// new duration pattern needs a row here to reach its handler through this table.
Rows DurationChanges() {
    using enum BUFF_DURATION_TYPE;
    constexpr auto Pattern_BUFF_DURATION_DOWN_BY_MY_BUFF_COUNT = ChangeDuration<BUFF_DONW_BY_MY_BUFF_COUNT>;
    static constexpr Row kRows[] = {
        {BUFF_DURATION_UP, ChangeDuration<BUFF_UP>},
        {BUFF_DURATION_DOWN, ChangeDuration<BUFF_DOWN>},
        {BUFF_DURATION_DOWN_BY_BUFF_COUNT, ChangeDuration<BUFF_DOWN_BY_BUFF_COUNT>},
        {BUFF_DURATION_DONW_BY_MY_BUFF_COUNT, Pattern_BUFF_DURATION_DOWN_BY_MY_BUFF_COUNT},
        {DEBUFF_DURATION_UP, ChangeDuration<DEBUFF_UP>},
        {DEBUFF_DURATION_DOWN, ChangeDuration<DEBUFF_DOWN>},
        {DEBUFF_DURATION_DOWN_AND_BUFF_DURATION_UP, FavourTheBuffed},
        {PARTICULAR_DEBUFF_DURATION_UP, ProlongOwnDebuff},
        {DEBUFF_GROGGY_DURATION_UP, With<AffectPatternGroggyDuration, kLonger>},
        {DEBUFF_GROGGY_DURATION_DOWN, With<AffectPatternGroggyDuration, kShorter>},
        {CONT_DMG_DURATION_UP_AND_DMG, With<AffectPatternContDmgDuration, kLonger, kWithTick>},
        {DEBUFF_CONT_DMG_DURATION_UP, With<AffectPatternContDmgDuration, kLonger, kWithoutTick>},
        {DEBUFF_CONT_DMG_DURATION_DOWN, With<AffectPatternContDmgDuration, kShorter, kWithoutTick>},
        {BURN_DURATION_UP_AND_DMG, AffectPatternBurnDuration},
        {BURN_DURATION_UP_AND_DMG_AND_ALLY_1_REPEAT, FanBurnsTwiceWhenAlone},
        {BLEED_DURATION_UP_AND_DMG, AffectPatternBleedDuration},
    };
    return kRows;
}

}  // namespace PatternHandlers
}  // namespace gh
