// What keeps a buff from being cast on a unit, and what the unit makes of it.

#include <algorithm>

#include "battle/buffs/BuffDish.h"
#include "battle/buffs/BuffGuards.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/EFInfo.h"
#include "battle/squads/BattleSquadSlot.h"

namespace gh {
namespace {

// Whether an active buff of that pattern wards the row's buff off.
bool Wards(int32_t guard, const Buff& row) {
    using enum SkillPatternInfo::PATTERN;
    using Type = Pattern::PATTERN_TYPE;
    const int32_t pattern = row.Pattern();
    const Type type = TypeOf(row);
    // The guard can be any buff the holder has, as CheckSpellImmuneByBuff passes them all. Some
    // cases go by the exact pattern, others by its type or only by whether it is a debuff. Nothing
    // is spent by asking.
    switch (guard) {
        case IMMUNE_SLEEP_AND_CONFUSION_AND_STUN: return pattern == STUN || pattern == SLEEP || pattern == CONFUSION;
        case IMMUNE_BLEED_AND_BURN_AND_FROSTBITE:  // In spite of its name.
            return pattern == BLEED || pattern == BURN || pattern == POISON;
        case WEAKEN_IMMUNE: return type == Type::WEAKEN;
        case CONT_DMG_IMMUNE: return type == Type::CONT_DMG;
        case GROGGY_IMMUNE:
        case GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL: return type == Type::GROGGY;
        case GROGGY_AND_CONT_DNG_IMMUNE: return type == Type::GROGGY || type == Type::CONT_DMG;
        case WHOLE_IMMUNE:
        case DEBUFF_IMMUNE_AND_CURE:
        case BLESSING_IMMUNE: return IsDebuff(row);
        case BUFF_IMMUNE:
        case BUFF_IMMUNE_AND_DAMAGE: return !IsDebuff(row);
        // Wards off buffs and debuffs alike.
        case BLESSING_OF_PHOENIX: return true;
        // A guard not listed above wards only if it is the very pattern that ImmunePattern pairs
        // with the incoming one.
        default: return guard == PatternSys::ImmunePattern(pattern);
    }
}

struct ImmunityText {
    int32_t immunity;
    BattleSquadSlot::InvocationType text;
};

void PlayImmuneFont(const BattleSquadSlot& holder, int32_t immunity) {
    using P = SkillPatternInfo;
    using enum BattleSquadSlot::InvocationType;
    // Several patterns may share a text. DEBUFF_IMMUNE_AND_CURE and BUFF_IMMUNE_AND_DAMAGE are
    // left out because EffectCure and EffectDamage show theirs.
    static constexpr ImmunityText kTexts[] = {
        {P::BLESSING_OF_PHOENIX, BLESSING_OF_PHOENIX},
        {P::WEAKEN_IMMUNE, IMMUNE_WEEK},
        {P::STUN_IMMUNE, IMMUNE_STUN},
        {P::CONFUSION_IMMUNE, IMMUNE_CONFUSE},
        {P::SKILL_SEALED_IMMUNE, IMMUNE_SILENCE},
        {P::SLEEP_IMMUNE, IMMUNE_SLEEP},
        {P::BLEED_IMMUNE, IMMUNE_BLEED},
        {P::POISON_IMMUNE, IMMUNE_POISION},
        {P::POISON_IMMUNE_BY_WAVE, IMMUNE_POISION},
        {P::BURN_IMMUNE, IMMUNE_BURN},
        {P::FROSTBITE_IMMUNE, IMMUNE_FROSTBITE},
        {P::GROGGY_IMMUNE, IMMUNE_GROGGY},
        {P::GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL, IMMUNE_GROGGY},
        {P::CONT_DMG_IMMUNE, IMMUNE_DOTDMG},
        {P::GROGGY_AND_CONT_DNG_IMMUNE, IMMUNE_GROGGY_AND_DOT},
        {P::WHOLE_IMMUNE, IMMUNE_DEBUFF},
        {P::BLESSING_IMMUNE, BLESSING_OF_HEAVEN},
        {P::BUFF_IMMUNE, IMMUNE_BUFF},
        {P::BOSS_IMMUNE, BOSS_IMMUNE},
    };
    // A pattern that is not in the table shows no text.
    const auto* found = std::ranges::find(kTexts, immunity, &ImmunityText::immunity);
    if (found != std::end(kTexts)) holder.ShowText(found->text);
}

}  // namespace

bool BuffDish::RefuseWhenImmune(const Buff& row) {
    const QFUnitInstance* unit = slot.Unit();
    // Asked in turn: the awakened skill, the boss's immunity, then the buffs held. The first that
    // answers is the one whose text is shown. A slot without a unit skips the first.
    int32_t immunity = unit ? unit->CheckSpellImmuneByAwakenedSkill(row) : 0;
    if (!immunity) immunity = CheckBossImmuneByBuff(&row);
    if (!immunity) immunity = CheckSpellImmuneByBuff(row);
    // A refusal has effects, as it may heal or hurt the holder, so this is to be called once for a
    // cast and not as a mere question.
    if (immunity) ImmuneAndEffect(immunity, row);
    return immunity != 0;
}

int32_t BuffDish::CheckSpellImmuneByBuff(const Buff& row) const {
    // The oldest guard that fits answers. If WEAKEN_IMMUNE was added before WHOLE_IMMUNE, a
    // weakening debuff is answered by WEAKEN_IMMUNE, and its text is the one shown.
    for (const auto& buff : buffs) {
        if (Wards(PatternOf(*buff), row)) return PatternOf(*buff);
    }
    return 0;
}

int32_t BuffDish::CheckBossImmuneByBuff(const Buff* row) const {
    // A null row counts as pattern 0 and so meets no immunity. Only the four patterns below
    // concern a boss; everything else passes here.
    const int32_t pattern = row ? row->Pattern() : 0;
    if (pattern != FASCINATED && pattern != DREAM && pattern != CRACK && pattern != OBSERVATION) return 0;
    const QFUnitInstance* unit = slot.Unit();
    return unit && unit->IsBoss() ? SkillPatternInfo::BOSS_IMMUNE : 0;
}

bool BuffDish::CheckSeedsOfLifeBuff(int32_t buffRscId) {
    const Buff* row = BuffSys::GetRSC(buffRscId);
    BuffInstance* seeds = GetBuff(SEEDS_OF_LIFE);
    // Seeds that are still in the list but have no turns left no longer block, and buffs that are
    // not debuffs pass without cost.
    if (!row || !IsDebuff(*row) || !seeds || seeds->duration.DURATION <= 0) return false;
    // Each block is paid for with a turn, so a call that answers true has already changed the
    // seeds.
    seeds->SetDurationReduce(1);
    slot.ShowText(BattleSquadSlot::InvocationType::IMMUNE_DEBUFF);
    return true;
}

void BuffDish::ImmuneAndEffect(int32_t immunity, const Buff& row) {
    // Chosen by the kind of buff refused, not by what refused it. A debuff stopped by a boss's
    // immunity still sets off the cure if the holder has that buff; if not, EffectCure does
    // nothing.
    if (IsDebuff(row)) {
        EffectCure(DEBUFF_IMMUNE_AND_CURE);
    } else {
        EffectDamage(BUFF_IMMUNE_AND_DAMAGE);
    }
    PlayImmuneFont(slot, immunity);
}

void BuffDish::EffectCure(int32_t pattern) {
    const BuffInstance* buff = GetBuff(pattern);
    if (!buff) return;
    // The value is a percentage of the maximum HP, rounded down: 15 with 1010 HP heals 151.
    const int32_t heal = FloorToInt(buff->GetValue() * static_cast<float>(slot.MAX_HP()) / 100);
    slot.QueueNumber({.degree = heal, .is_positive = true}, buff->generatedBuffSlot);
    slot.ShowText(BattleSquadSlot::InvocationType::DEBUFF_IMMUNE_AND_CURE);
}

// The holder is hurt by a share of its own attack.
void BuffDish::EffectDamage(int32_t pattern) {
    const BuffInstance* buff = GetBuff(pattern);
    if (!buff) return;
    BattleSquadSlot* caster = buff->generatedBuffSlot;
    const FinalAbility& stats = slot.Unit()->ability.fEnvAbility;
    // Rounded down at both steps: a value of 20 with an attack of 1005 gives 201, and a reduction
    // rate of 0.25 then leaves 150.
    int32_t damage = FloorToInt(buff->GetValue() * static_cast<float>(stats.ATK()) / 100);
    damage = FloorToInt((1 - stats.DAMAGE_REDUCE_RATE()) * static_cast<float>(damage));
    // Comes after the reduction, so the holder's guards judge the number already lowered.
    damage = BuffGuards::AgainstBlow(slot, damage, BuffGuards::Diversity::AsItIs);
    slot.QueueNumber({.degree = damage, .is_unit_action_damage = true, .is_use_death_before_timing = true}, caster);
    slot.ShowText(BattleSquadSlot::InvocationType::BUFF_IMMUNE_AND_DAMAGE);
}

void BuffDish::ImmuneSpell() const {
    // The effect is named by a pointer to a field of EFInfo, and the three methods below differ
    // only in that field. They play the effect alone; texts and numbers come from ImmuneAndEffect.
    slot.effects.Play(&EFInfo::effectImmune);
}

void BuffDish::BuffImmuneSpell() const {
    slot.effects.Play(&EFInfo::effectImmuneBuff);
}

void BuffDish::CureImmuneSpell() const {
    slot.effects.Play(&EFInfo::effectImmuneCure);
}

void BuffDish::PlayEffectPunishment() const {
    slot.effects.Play(&EFInfo::effectBuffDamage);
}

}  // namespace gh
