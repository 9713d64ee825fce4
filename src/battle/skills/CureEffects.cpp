/*
 * Works out and applies the healing of skills. Each CURE_TYPE selects a rule that changes the
 * plain cure, a percentage of the caster's attack, in its base, its added numbers, its skipped
 * targets or its side effects. AffectPatternCURE runs the ready checks and then heals the targets
 * one by one; RollHeal makes each number, and HealOnce applies the side effects and may turn the
 * number into damage. The numbers gather in the target's entry and are handed over after its last
 * heal. Healing the caster by damage dealt takes a separate path without a rule.
 */
#include "battle/buffs/PatternSys.h"
#include "battle/skills/DamageGuards.h"
#include "battle/skills/PatternHandlers.h"
#include "core/SaturatingCast.h"

namespace gh {
namespace Curing {
namespace {

// How one kind of cure differs from the plain one, which heals a percentage of the caster's attack.
struct Rule {
    using Adder = int32_t (*)(const SkillUse&, const BattleSquadSlot& target);
    using Step = void (*)(const SkillUse&, SkillTarget);

    // RollHeal passes this on to CURE_degree, not the kind that was asked for, so a kind without a
    // row is reckoned as PERCENT.
    CURE_TYPE type = CURE_TYPE::PERCENT;
    // Null means OfAttack. CURE_degree makes that choice, looking up the rule by its kind.
    float (*base)(float value, const QFUnitInstance& caster, float a, float b) = nullptr;
    // Extra numbers for the base, which gives them their meaning: points of percentage, health or
    // a count. Null counts as zero.
    Adder a = nullptr, b = nullptr;
    // It takes the place of both the critical roll and the usual reckoning.
    int32_t (*fixed)(const SkillUse&, const BattleSquadSlot& target) = nullptr;  // A heal that is never critical.
    bool (*skips)(const BattleSquadSlot&) = nullptr;
    // Runs for each heal, not once per target: a skill with a count of 3 sets it off three times.
    Step withEachHeal = nullptr;
    bool cleanses = false;  // The debuffs go afterwards; until then their curses still spoil the heal.
    Step onCritical = nullptr;
    bool mayHurt = false;  // An awakened skill turns it into damage.
    // Runs once after all targets, even if each of them was skipped.
    void (*after)(const SkillUse&) = nullptr;
};

// --- Bases, and what goes into them

float OfAttack(float value, const QFUnitInstance& caster, float addedPercent, float) {
    // The addition is in points of percentage: a value of 120 with 50 added heals 170% of the
    // attack, or 1,700 for an attack of 1,000.
    return (value + addedPercent) / 100 * static_cast<float>(caster.ability.fEnvAbility.ATK());
}

float OfHealth(float value, const QFUnitInstance&, float health, float) {
    return value / 100 * health;
}

float OfHealthForEach(float value, const QFUnitInstance&, float health, float count) {
    // The count multiplies the whole share: 10% of 5,000 health with a count of 3 gives 1,500, and
    // a count of zero leaves nothing.
    return value * count / 100 * health;
}

float OfHealthAndAgainForEach(float value, const QFUnitInstance&, float health, float count) {
    // The share counts once by itself and once more for each: 10% of 5,000 health with a count of
    // 3 gives 2,000, and with zero still 500.
    return (value + value * count) / 100 * health;
}

int32_t ItsHealth(const SkillUse&, const BattleSquadSlot& target) {
    return target.MAX_HP();
}

int32_t CastersHealth(const SkillUse& use, const BattleSquadSlot&) {
    return use.caster.MAX_HP();
}

// Adds 50 points of percentage while the caster is the only one of its squad alive, and nothing
// otherwise.
int32_t FiftyWhenAlone(const SkillUse& use, const BattleSquadSlot&) {
    return SquadOf(use.caster).GetAliveSlotCount() == 1 ? 50 : 0;
}

// Three entries add 75 points to the percentage.
int32_t QuarterForEachTarget(const SkillUse& use, const BattleSquadSlot&) {
    return 25 * use.EntryCount();
}

// Taken from the log of the whole action, so the number is the same for each target.
int32_t Attributes(const SkillUse& use, const BattleSquadSlot&) {
    return use.log.targetSet.GetAttributeCount();
}

int32_t QuarterForEachAttribute(const SkillUse& use, const BattleSquadSlot& target) {
    return 25 * Attributes(use, target);
}

// Counts the dead of the target's squad, which need not be the caster's.
int32_t ItsFallenAllies(const SkillUse&, const BattleSquadSlot& target) {
    return SquadOf(target).SquadDiedCount();
}

// --- Heals without a roll

int32_t StaticHeal(const SkillUse& use, const BattleSquadSlot& target) {
    // The target's rate is a bonus in percent: a value of 500 at a rate of 20 heals 600. The
    // caster's cure rate does not count here, and the lower limit is 0 instead of the 1 of
    // CURE_degree.
    return std::max(FloorToInt((FinalStats(target).HEAL_INCREASE_RATE() / 100 + 1) * static_cast<float>(use.Value())),
                    0);
}

int32_t ShareAndTurnHeal(const SkillUse& use, const BattleSquadSlot& target) {
    int64_t heal = 0;
    // CURE_degree returns at least 1, so a value below 1 has to be kept away from it, or the turn
    // heal would come out one too high.
    if (use.Value() >= 1) {
        heal =
            ActiveSkillSys::CURE_degree(UnitIn(use.caster), UnitIn(target), use.skill, static_cast<float>(use.Value()),
                                        false, CURE_TYPE::PERCENT_HP_EXCLUDE_CRI, target.MAX_HP(), 0);
    }
    // The sum is made in 64 bits and then limited to the range of the result, so two large heals
    // cannot wrap around.
    return SaturatingCast(heal + FloorToInt(UnitIn(target).ability.midEnvAbility.TURN_HEAL()));
}

// --- Who is passed over

bool IsUnhurtAdvanceSummon(const BattleSquadSlot& target) {
    // Both parts must hold: such a summon is healed once it is hurt, and other units are not
    // skipped even at full health.
    return target.IsFirstWaveAdvanceSummon() && target.HP() >= target.MAX_HP();
}

bool LacksSeeds(const BattleSquadSlot& target) {
    return !target.buffDish.IsExistBuff_SEEDS_OF_LIFE();
}

// --- Side effects

void Bless(const SkillUse& use, SkillTarget target) {
    constexpr int32_t kBlessingOfCures = 11000004;
    CastWithoutRoll(use, kBlessingOfCures, target.slot);
}

// Serves both as a step for each heal and as one for critical heals only. The text is shown
// without asking whether a turn came off.
void HastenItsSkills(const SkillUse&, SkillTarget target) {
    target.slot.ReduceSkillCooltimeAll(1);
    target.slot.ShowText(EffectText::COOLTIME_REDUCE);
}

void DelayItsSkills(const SkillUse& use, SkillTarget target) {
    DelaySkills(use.caster, target, 1);
}

const Rule& RuleOf(CURE_TYPE type) {
    using enum CURE_TYPE;
    // Used for kinds without a row, such as PERCENT_ONLY_ONCE. They heal by attack, with no
    // additions or side effects.
    static constexpr Rule kPlain;
    // Static, since references into it are returned. The base of PERCENT_HP_EXCLUDE_CRI is not
    // dead weight beside its fixed heal: ShareAndTurnHeal calls CURE_degree with that kind, which
    // finds the base here.
    static constexpr Rule kRules[] = {
        {.type = PERCENT_TARGET_ONE, .a = FiftyWhenAlone},
        {.type = PERCENT_MULTI, .a = QuarterForEachTarget},
        {.type = PERCENT_BY_ATTRIBUTE_COUNT, .a = QuarterForEachAttribute},
        {.type = PERCENT_AND_UNSPELL_DEBUFF, .cleanses = true},
        {.type = PERCENT_ONLY_LAST_CURE, .skips = IsUnhurtAdvanceSummon},
        {.type = PERCENT_AND_INIT_GLOBAL_COOLTIME,
         .after = [](const SkillUse& use) { ResetGlobalCoolTime(use.caster); }},
        {.type = PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN, .after = [](const SkillUse& use) { HastenOtherSkill(use, 1); }},
        {.type = PERCENT_AND_BLESSING, .withEachHeal = Bless},
        {.type = PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL, .onCritical = HastenItsSkills},
        {.type = PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL, .onCritical = DelayItsSkills, .mayHurt = true},
        {.type = PERCENT_NOT_FULL_HP_RECOVERY, .skips = IsBeyondHealing},
        {.type = PERCENT_NOT_FULL_HP_RECOVERY_AND_SKILL_COOLTIME_DOWN,
         .skips = IsBeyondHealing,
         .withEachHeal = HastenItsSkills},
        {.type = PERCENT_SEEDS_OF_LIFE, .skips = LacksSeeds},
        {.type = PERCENT_HP, .base = OfHealth, .a = ItsHealth, .skips = IsUnhurtAdvanceSummon},
        {.type = PERCENT_HP_AND_UNPELL_DEBUFF, .base = OfHealth, .a = ItsHealth, .cleanses = true},
        {.type = PERCENT_HP_BY_ATTACKSLOT, .base = OfHealth, .a = CastersHealth},
        {.type = PERCENT_HP_BY_ATTRIBUTE_COUNT, .base = OfHealthForEach, .a = ItsHealth, .b = Attributes},
        {.type = PERCENT_HP_ADD_DIE_UNIT_COUNT, .base = OfHealthAndAgainForEach, .a = ItsHealth, .b = ItsFallenAllies},
        {.type = PERCENT_HP_EXCLUDE_CRI, .base = OfHealth, .fixed = ShareAndTurnHeal},
        {.type = STATIC, .fixed = StaticHeal},
    };
    const Rule* rule = std::ranges::find(kRules, type, &Rule::type);
    return rule != std::end(kRules) ? *rule : kPlain;
}

// --- The heals of one entry

BattleDamageInfo RollHeal(const SkillUse& use, const Rule& rule, const BattleSquadSlot& target) {
    BattleDamageInfo heal = HealingOf(0, use.IsMagic());
    heal.is_active_skill = use.log.IsActiveSkill();
    if (rule.fixed) {
        heal.degree = rule.fixed(use, target);
    } else {
        // Rolled before the amount, which depends on it, and kept in the number for the steps that
        // follow a critical heal.
        heal.is_critical = ActiveSkillSys::IsCriticalCURE(UnitIn(use.caster));
        heal.degree = ActiveSkillSys::CURE_degree(UnitIn(use.caster), UnitIn(target), use.skill,
                                                  static_cast<float>(use.Value()), heal.is_critical, rule.type,
                                                  rule.a ? rule.a(use, target) : 0, rule.b ? rule.b(use, target) : 0);
    }
    // Comes last, because CURE_degree never returns less than 1. The heal still counts as made: it
    // is recorded with zero and keeps its critical mark.
    if (target.buffDish.IsExistRebirthBlessing()) heal.degree = 0;
    return heal;
}

// Some have a chance, which each heal rolls.
const AwakenedSkill* HurtingSkill(const SkillUse& use, const Rule& rule) {
    constexpr int32_t pattern = SkillPatternInfo::RATE_DAMAGE_INSTEAD_CURE;
    const QFUnitInstance& caster = UnitIn(use.caster);
    // Asked anew for each heal, so one target can be healed by one and hurt by the next. Null
    // means that the number stays a heal.
    return rule.mayHurt && caster.IsHaveAwakenedSkillPattern(pattern) ? caster.GetAwakenedSkillPattern(pattern)
                                                                      : nullptr;
}

void TurnIntoDamage(const SkillUse& use, const AwakenedSkill& hurting, BattleSquadSlot& target,
                    BattleDamageInfo& number) {
    // The checks before and after a defence enclose the reckoning, as for an attack, so their
    // order around the amount matters.
    ActiveSkillSys::Check_Defence_Before(use.caster, target, use.log);
    const auto percent = static_cast<float>(UnitIn(use.caster).CurrentApplyValue(hurting));
    // Starts from the finished heal, critical bonus included: 50 percent of a heal of 800 makes
    // 400 before the later steps.
    int32_t amount = ActiveSkillSys::HIT_BY_CURE_degree(use.caster, target, number.degree, percent);
    if (DamageGuards::IsKeptAliveByAllies(target)) ActiveSkillSys::CalAllyStaticHPX(target, amount);

    const Pattern* pattern = PatternSys::GetRSC(use.entry.pattern);
    // The recorded number is never negative, while the checks below receive the amount as it was
    // reckoned.
    number.degree = std::max(amount, 0);
    number.is_positive = false;
    number.target_count = use.log.targetSet.targetCount;
    // A pattern without a row in the table is recorded as type 0.
    number.pattern_type = pattern ? pattern->pattern_type : 0;

    ActiveSkillSys::Check_Defence_After(use.caster, target, amount);
    // There is no new roll; the damage is critical if the heal was.
    if (!number.is_critical) return;
    target.ShowText(EffectText::CRITICAL);
    ActiveSkillSys::Check_Critical_Success(use.caster, target, amount, true);
}

// Shared by all targets of an entry, so flags once set stay set. It lets HealTargets show the
// awakened skill's text once at the end instead of on each hit.
struct Done {
    bool heals = false, hurts = false;
};

void HealOnce(const SkillUse& use, const Rule& rule, SkillTarget target, Done& done) {
    BattleDamageInfo heal = RollHeal(use, rule, target.slot);
    if (rule.withEachHeal) rule.withEachHeal(use, target);
    // Only the cleansing kinds ask this here. It must come before the number is turned into damage
    // or recorded.
    if (rule.cleanses) heal.degree = target.slot.Check_Cure_Zero(heal.degree);
    // Looks at the roll and not at the amount, so a critical heal that was brought down to zero
    // still has its effect.
    if (heal.is_critical && rule.onCritical) rule.onCritical(use, target);
    const AwakenedSkill* hurting = HurtingSkill(use, rule);
    if (hurting) TurnIntoDamage(use, *hurting, target.slot, heal);
    // Recorded only now, when the number has its final amount and sign.
    target.entry.degree_list.push_back(heal);
    target.entry.isHited = true;
    (hurting ? done.hurts : done.heals) = true;
    if (!done.heals) return;

    ActiveSkillSys::Check_Cure_After(use.caster, target.slot);
    ActiveSkillSys::Check_Cured_After(use.caster, target.slot);
    if (!rule.cleanses) return;
    // Put off, so the debuffs are still there while the remaining heals are reckoned. The callback
    // holds on to the two units and not to `use` or `target`, which it may outlive; the units
    // themselves must still exist when it runs.
    AfterLastHit(
        [&caster = use.caster, &slot = target.slot] { ActiveSkillSys::UNSPELL_ALL_DEBUFF(caster, slot, nullptr); });
}

void HealTargets(const SkillUse& use, const Rule& rule) {
    Done done;
    for (const SkillTarget target : use.AllTargets()) {
        // Comes before the checks, so a skipped target sets off none of them and is not marked as
        // hit.
        if (rule.skips && rule.skips(target.slot)) continue;
        ActiveSkillSys::Check_Cure_Before(use.caster, target.slot);
        ActiveSkillSys::Check_Cured_Before(use.caster, target.slot);
        // Each round rolls its own critical and sets off its own side effects. A count of zero
        // leaves the target unhealed, though the checks above have run.
        for (int32_t heal = 0; heal < use.skill.count; ++heal) HealOnce(use, rule, target, done);
        // Waits until all heals of this target are in its list.
        HandOverNumbers(target, use.caster);
    }
    if (rule.after) rule.after(use);
    if (done.hurts) use.caster.ShowPatternText(SkillPatternInfo::RATE_DAMAGE_INSTEAD_CURE);
}

// By each hit of the action so far; an awakened skill names the hit that it answers.
void HealCasterByDamage(const SkillUse& use) {
    const auto heal = [&](int32_t damage, bool critical) {
        const float share = static_cast<float>(use.Value()) / 100;
        // Each hit is rounded down by itself: at 30 percent, two hits of 5 heal 1 each, and not 3
        // together.
        BattleDamageInfo number = HealingOf(FloorToInt(share * static_cast<float>(damage)), use.IsMagic());
        // Only carries the mark of the hit over; the damage is not raised a second time.
        number.is_critical = critical;
        HandOver(use.caster, number, &use.caster);
    };
    if (!use.skill.bMadeByAwaken) {
        // Goes through the hits of the log, whoever was struck, and heals the caster once for
        // each.
        for (const BattleLog::Hit& hit : use.log.damageList) heal(hit.amount, hit.critical);
        return;
    }
    // Here the damage comes from the entry, and the caster is healed once per target. A target
    // under a rebirth blessing yields a heal of zero, which is still handed over.
    for (const SkillTarget target : use.Targets()) {
        heal(target.slot.buffDish.IsExistRebirthBlessing() ? 0 : use.entry.damage, use.entry.bCri);
    }
}

}  // namespace
}  // namespace Curing

void ActiveSkillSys::AffectPatternCURE(const SkillUse& use, CURE_TYPE type) {
    // The cure that an awakened skill adds to a cure must not set itself off again.
    if (use.skill.bMadeByAwaken && use.entry.pattern == ActivePattern::CURE_PERCENT_ONLY_ONCE) {
        Check_Cure_Ready_ExceptionPattern(use.caster, nullptr, use.entry.pattern);
    } else {
        Check_Cure_Ready(use.caster, nullptr);
    }
    // Has to branch off before the table is asked: this kind has no row, so RuleOf would make it a
    // plain cure of the targets.
    if (type == CURE_TYPE::PERCENT_HP_BY_FINAL_DAMAGE) return Curing::HealCasterByDamage(use);
    Curing::HealTargets(use, Curing::RuleOf(type));
}

int32_t ActiveSkillSys::CURE_degree(const QFUnitInstance& caster, const QFUnitInstance& target,
                                    const ActiveSkill& skill, float value, bool critical, CURE_TYPE type,
                                    int32_t addValue, int32_t addValue2) {
    // Compares addresses, not ids: only the caster's own normal skill object keeps the plain
    // value. A copy of it would go through GetActiveSkillValue like any other skill.
    if (&skill != caster.GetRealNormalSkill()) value = GetActiveSkillValue(caster, value, skill.bMadeByAwaken, 0);
    const auto base = Curing::RuleOf(type).base ? Curing::RuleOf(type).base : Curing::OfAttack;
    float heal = base(value, caster, static_cast<float>(addValue), static_cast<float>(addValue2));
    // The bonus is a percentage on top of the heal: a bonus of 50 makes the factor 1.5.
    const float criticalFactor = critical ? 1 + GetCriticalDamageBonus(caster, target) / 100 : 1;
    // The caster's rate and the target's multiply instead of adding up: 20 and 10 turn 1,000 into
    // about 1,320.
    heal *= caster.ability.fEnvAbility.CURE_INCREASE_RATE() / 100 + 1;
    heal *= target.ability.fEnvAbility.HEAL_INCREASE_RATE() / 100 + 1;
    // Even a share of nothing heals 1. A caller that needs zero has to set it afterwards, as
    // RollHeal does, or not call at all, as ShareAndTurnHeal does.
    return std::max(FloorToInt(criticalFactor * heal), 1);
}

int32_t ActiveSkillSys::HIT_BY_CURE_degree(Slot& caster, Slot& target, int32_t amount, float applyValue) {
    // The share is taken first, so the arena step and the guards work on the reduced amount.
    amount = FloorToInt(static_cast<float>(amount) * applyValue / 100);
    CalFinalDamagForArena(target, amount);
    DamageGuards::Pass(DamageGuards::Chain::NoRebirthBlessings, target, caster, amount);
    return amount;
}

PatternHandlers::Rows PatternHandlers::Cures() {
    using enum CURE_TYPE;
    constexpr auto Pattern_CURE_STATIC = Cure<STATIC>;
    constexpr auto Pattern_CURE_PERCENT = Cure<PERCENT>;
    constexpr auto Pattern_CURE_PERCENT_TARGET_ONE = Cure<PERCENT_TARGET_ONE>;
    constexpr auto Pattern_CURE_PERCENT_MULTI = Cure<PERCENT_MULTI>;
    constexpr auto Pattern_CURE_PERCENT_AND_UNSPELL_DEBUFF = Cure<PERCENT_AND_UNSPELL_DEBUFF>;
    constexpr auto Pattern_CURE_PERCENT_BY_ATTRIBUTE_COUNT = Cure<PERCENT_BY_ATTRIBUTE_COUNT>;
    constexpr auto Pattern_CURE_PERCENT_AND_INIT_GLOBAL_COOLTIME = Cure<PERCENT_AND_INIT_GLOBAL_COOLTIME>;
    // The same rule as the plain cure, since the number of heals comes from the skill's count and
    // not from the kind.
    constexpr auto Pattern_CURE_PERCENT_REPEAT = Cure<PERCENT>;
    constexpr auto Pattern_CURE_PERCENT_CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET = Cure<PERCENT_SEEDS_OF_LIFE>;
    constexpr auto Pattern_CURE_PERCENT_ONLY_ONCE = Cure<PERCENT_ONLY_ONCE>;
    constexpr auto Pattern_CURE_PERCENT_ONLY_LAST_CURE = Cure<PERCENT_ONLY_LAST_CURE>;
    constexpr auto Pattern_CURE_PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN = Cure<PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN>;
    constexpr auto Pattern_CURE_PERCENT_AND_BLESSING = Cure<PERCENT_AND_BLESSING>;
    constexpr auto Pattern_CURE_PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL =
        Cure<PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL>;
    constexpr auto Pattern_CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL =
        Cure<PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL>;
    constexpr auto Pattern_CURE_PERCENT_HP = Cure<PERCENT_HP>;
    constexpr auto Pattern_CURE_PERCENT_HP_BY_ATTACKSLOT = Cure<PERCENT_HP_BY_ATTACKSLOT>;
    constexpr auto Pattern_CURE_PERCENT_HP_EXCLUDE_CRI = Cure<PERCENT_HP_EXCLUDE_CRI>;
    constexpr auto Pattern_CURE_PERCENT_HP_BY_ATTRIBUTE_COUNT = Cure<PERCENT_HP_BY_ATTRIBUTE_COUNT>;
    constexpr auto Pattern_CURE_PERCENT_HP_AND_UNSPELL_DEBUFF = Cure<PERCENT_HP_AND_UNPELL_DEBUFF>;
    constexpr auto Pattern_CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT = Cure<PERCENT_HP_ADD_DIE_UNIT_COUNT>;
    // Has no rule in the table above; AffectPatternCURE treats it apart.
    constexpr auto Pattern_CURE_PERCENT_HP_BY_FINAL_DAMAGE = Cure<PERCENT_HP_BY_FINAL_DAMAGE>;
    // Static, so that whatever Rows keeps of the table outlasts this call.
    static constexpr Row kRows[] = {
        {CURE_STATIC, Pattern_CURE_STATIC},
        {CURE_PERCENT, Pattern_CURE_PERCENT},
        {CURE_PERCENT_TARGET_ONE, Pattern_CURE_PERCENT_TARGET_ONE},
        {CURE_PERCENT_MULTI, Pattern_CURE_PERCENT_MULTI},
        {CURE_PERCENT_AND_UNSPELL_DEBUFF, Pattern_CURE_PERCENT_AND_UNSPELL_DEBUFF},
        {CURE_PERCENT_BY_ATTRIBUTE_COUNT, Pattern_CURE_PERCENT_BY_ATTRIBUTE_COUNT},
        {CURE_PERCENT_AND_INIT_GLOBAL_COOLTIME, Pattern_CURE_PERCENT_AND_INIT_GLOBAL_COOLTIME},
        {CURE_PERCENT_REPEAT, Pattern_CURE_PERCENT_REPEAT},
        {CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET, Pattern_CURE_PERCENT_CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET},
        {CURE_PERCENT_ONLY_ONCE, Pattern_CURE_PERCENT_ONLY_ONCE},
        {CURE_PERCENT_ONLY_LAST_CURE, Pattern_CURE_PERCENT_ONLY_LAST_CURE},
        {CURE_PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN, Pattern_CURE_PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN},
        {CURE_PERCENT_AND_BLESSING, Pattern_CURE_PERCENT_AND_BLESSING},
        {CURE_PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL,
         Pattern_CURE_PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL},
        {CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL, Pattern_CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL},
        {CURE_PERCENT_HP, Pattern_CURE_PERCENT_HP},
        {CURE_PERCENT_HP_BY_ATTACKSLOT, Pattern_CURE_PERCENT_HP_BY_ATTACKSLOT},
        {CURE_PERCENT_HP_EXCLUDE_CRI, Pattern_CURE_PERCENT_HP_EXCLUDE_CRI},
        {CURE_PERCENT_HP_BY_ATTRIBUTE_COUNT, Pattern_CURE_PERCENT_HP_BY_ATTRIBUTE_COUNT},
        {CURE_PERCENT_HP_AND_UNSPELL_DEBUFF, Pattern_CURE_PERCENT_HP_AND_UNSPELL_DEBUFF},
        {CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT, Pattern_CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT},
        {CURE_PERCENT_HP_BY_FINAL_DAMAGE, Pattern_CURE_PERCENT_HP_BY_FINAL_DAMAGE},
    };
    return kRows;
}

}  // namespace gh
