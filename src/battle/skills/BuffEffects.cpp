/*
 * Lays the buffs and debuffs of skill entries on their targets. The table at the end ties each
 * pattern to a handler, often a chain of steps, and most steps come down to AffectPatternBUFF with
 * a BUFF_TYPE. That type selects a rule, which says whom the buff reaches, how it is rolled, what
 * changes in the cast and what follows. Each living target then passes through filter, roll,
 * adjustment and cast in that order, and the outcome is kept in flags on its target entry, where a
 * later step of the same chain can add to it.
 */
#include "battle/loop/Battle.h"
#include "battle/presentation/EFInfo.h"
#include "battle/skills/DurationEffects.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/Battlefield.h"
#include "engine/base/Random.h"

namespace gh {
namespace Buffing {
namespace {

// How one way of laying a buff differs from the plain one: a roll that a debuff's target may resist, then a cast.
struct Rule {
    enum class Roll {
        WithResistance,
        None,        // The buff is forced on the target, past its immunities.
        ThenForced,  // The same after a plain roll.
    };

    BUFF_TYPE type = BUFF_TYPE::APPLY;
    Roll roll = Roll::WithResistance;
    // Null lets every living target through. Some filters draw a chance or record the unit, so ask
    // only once for each target.
    bool (*reaches)(const SkillUse&, SkillTarget) = nullptr;
    bool inner = false;  // It lays the buff that the entry's buff names.
    void (*adjust)(const SkillUse&, const BattleSquadSlot& target,
                   BuffCast&) = nullptr;  // One cast serves all targets.
    // The target is also healed. Such a rule fails on units between life and death even when its
    // roll is not a forced one.
    bool heals = false;
    // Runs once for the whole use, after all targets, and does not depend on any of them having
    // taken the buff.
    void (*after)(const SkillUse&) = nullptr;
};

// --- Whom it reaches

bool WardsOffBuffs(const BattleSquadSlot& slot) {
    return slot.buffDish.IsExistBuffPattern(SkillPatternInfo::WHOLE_IMMUNE) ||
           slot.buffDish.IsExistBuffPattern(SkillPatternInfo::BUFF_IMMUNE);
}

bool DrawEntryChance(const SkillUse& use) {
    // The entry's chance is in percent, the draw in hundredths of a percent: a prob of 30 passes
    // for draws up to 3,000 of 10,000.
    return Random::Real(0, 10'000) <= static_cast<float>(use.entry.prob) * 100;
}

bool NeedsNoHeal(const SkillUse&, SkillTarget target) {
    return IsBeyondHealing(target.slot);
}

bool IsNotWarded(const SkillUse&, SkillTarget target) {
    return !WardsOffBuffs(target.slot);
}

bool WasNotMissed(const SkillUse&, SkillTarget target) {
    return !target.entry.isMiss;
}

bool IsWeaker(const SkillUse& use, SkillTarget target) {
    return HasHigherATK(use.caster, target.slot);
}

bool IsSofterByChance(const SkillUse& use, SkillTarget target) {
    // The comparison stands first, so a target that fails it uses up no random draw.
    // IsNotSofterByChance takes the opposite side, so while the stats stay the same a target falls
    // under just one of the two.
    return HasHigherDEF(use.caster, target.slot) && DrawEntryChance(use);
}

bool IsNotSofterByChance(const SkillUse& use, SkillTarget target) {
    return !HasHigherDEF(use.caster, target.slot) && DrawEntryChance(use);
}

// The awakened skill behind a connection tries each unit once, whatever the roll then says.
bool ConnectFirstTime(const SkillUse& use, SkillTarget target) {
    AwakenedSkillInstance* source =
        use.caster.GetEnableAwakendSkillByPattern(ActivePattern::BUFF_APPLY_UNIT_CONNECTION);
    // A caster without such an awakened skill has no list to keep, so nothing limits the
    // connection.
    if (!source) return true;
    if (std::ranges::count(source->applyUnits, target.slot.unit_id) > 0) return false;
    // Noted before the roll takes place, so a unit that resists is not tried again through this
    // skill.
    source->applyUnits.push_back(target.slot.unit_id);
    return true;
}

// --- What it changes of the cast

void StrongerFromALoner(const SkillUse&, const BattleSquadSlot& target, BuffCast& cast) {
    if (SquadOf(target).GetAliveSlotCount() == 1) cast.buff_effect_Up = 50;
}

void StrongerForEachTarget(const SkillUse& use, const BattleSquadSlot&, BuffCast& cast) {
    // Counts the entries of the use, not the targets that end up with the buff: three entries give
    // 75.
    cast.buff_effect_Up = static_cast<float>(25 * use.EntryCount());
}

void AsLongAsTheActionSays(const SkillUse& use, const BattleSquadSlot&, BuffCast& cast) {
    // Taken from the log of the running action, so it must have been set there before this entry
    // is applied.
    cast.variable_buff_duration = use.log.variablebuffDuration;
}

void LongerOnTheDebuffed(const SkillUse& use, const BattleSquadSlot& target, BuffCast& cast) {
    // The 0 must be written too: the cast is shared, and a bonus given to one target would
    // otherwise pass to the next. This runs before the cast, so the debuff about to be laid does
    // not count as one the target already has.
    cast.addBuffDuration = target.buffDish.IsExistDebuff() ? use.entry.value : 0;
}

void PastTheBlessings(const SkillUse&, const BattleSquadSlot&, BuffCast& cast) {
    cast.bRebirth = true;
}

// --- What follows

void FreeTheSquad(const SkillUse& use) {
    ResetGlobalCoolTime(use.caster);
}

void HastenByValue(const SkillUse& use) {
    HastenOtherSkill(use, use.Value());
}

void ReviveOneAlly(const SkillUse& use) {
    const SlotList fallen = SquadOf(use.caster).Dead();
    if (fallen.empty()) return;
    // The index relies on Random::Int leaving out its upper bound: with three fallen allies it has
    // to give 0, 1 or 2.
    BattleSquadSlot& ally = *fallen[static_cast<size_t>(Random::Int(0, static_cast<int>(fallen.size())))];
    // The false makes the caster's rate count whatever the origin of the skill: a value of 30 and
    // a rate of 10 revive with 40 percent.
    const float percent =
        ActiveSkillSys::GetActiveSkillValue(UnitIn(use.caster), static_cast<float>(use.Value()), false, 0);
    // A refused rebirth ends here, so neither the effect nor the rebirth hooks announce a revival
    // that did not happen.
    if (!ally.Rebirth(percent, true)) return;
    ally.effects.Play(&EFInfo::effectResurrect);
    FireRebirthHooks(use, 1);
}

// Types without a row, such as APPLY and APPLY_ATTACKER_HP_UNDER_N, get the plain rule: everyone
// living, a roll with resistance, nothing else. Both tables are static, so the reference stays
// valid after the call.
const Rule& RuleOf(BUFF_TYPE type) {
    using enum BUFF_TYPE;
    constexpr auto kMust = Rule::Roll::None, kProbMust = Rule::Roll::ThenForced;
    static constexpr Rule kPlain;
    static constexpr Rule kRules[] = {
        {.type = APPLY_BUFF_EFFECT_UP_BY_ALONE, .adjust = StrongerFromALoner},
        {.type = APPLY_BUFF_EFFECT_UP_BY_PER_TARGET, .adjust = StrongerForEachTarget},
        {.type = APPLY_CURE, .heals = true},
        {.type = APPLY_MUST, .roll = kMust},
        {.type = APPLY_VARIABLE_DURATION, .adjust = AsLongAsTheActionSays},
        {.type = APPLY_INIT_GLOBAL_COOLTIME, .after = FreeTheSquad},
        {.type = APPLY_REBIRTH, .after = ReviveOneAlly},
        {.type = APPLY_ACTIVESKILL_COOLTIME_DOWN, .after = HastenByValue},
        {.type = APPLY_REBIRTH_AFTER, .adjust = PastTheBlessings},
        {.type = APPLY_INNER_BUFF, .inner = true},
        {.type = APPLY_FULL_HP_OR_UNRECOVERY, .reaches = NeedsNoHeal},
        {.type = APPLY_FULL_HP_OR_UNRECOVERY_INIT_GLOBAL_COOLTIME, .reaches = NeedsNoHeal, .after = FreeTheSquad},
        {.type = APPLY_NOT_HAVE_IMMUNE, .reaches = IsNotWarded},
        {.type = APPLY_CHANGE, .roll = kMust},
        {.type = APPLY_MUST_CONDITION_TARGET_ACCURE, .roll = kMust, .reaches = WasNotMissed},
        {.type = APPLY_MUST_CONDITION_TARGET_DEF, .roll = kMust, .reaches = IsSofterByChance},
        {.type = APPLY_INNER_BUFF_MUST, .roll = kMust, .inner = true},
        {.type = APPLY_TARGET_ATK, .reaches = IsWeaker},
        {.type = APPLY_MUST_TARGET_ATK, .roll = kMust, .reaches = IsWeaker},
        {.type = APPLY_CONDITION_TARGET_DEF_OVER, .reaches = IsNotSofterByChance},
        {.type = APPLY_CONNECTION, .reaches = ConnectFirstTime},
        {.type = APPLY_BUFF_AND_INCREASE_DEBUFF_COUNT, .adjust = LongerOnTheDebuffed},
        {.type = APPLY_PROB_MUST, .roll = kProbMust},
        {.type = APPLY_PROB_MUST_BUFF_AND_INCREASE_DEBUFF_COUNT, .roll = kProbMust, .adjust = LongerOnTheDebuffed},
    };
    const Rule* rule = std::ranges::find(kRules, type, &Rule::type);
    return rule != std::end(kRules) ? *rule : kPlain;
}

// --- Laying it

// The buff of one entry, on its way through the targets.
struct Laying {
    // The first three members are references, so a Laying must not outlive the call that made it.
    // The cast is its own copy and is changed from target to target.
    const SkillUse& use;
    const Rule& rule;
    const Buff& buff;
    int32_t chance = 0;
    BuffCast cast;

    // ThenForced counts as forced as well: its roll can fail, but once won the buff is cast past
    // immunities.
    bool IsForced() const { return rule.roll != Rule::Roll::WithResistance; }
};

void FireApplyHook(const SkillUse& use, const Buff& buff, BattleSquadSlot& target) {
    // Both hooks share one signature, so the kind of buff only picks the function. The last
    // argument tells them that the buff came from an ordinary skill and not from one made by an
    // awakening.
    const auto hook = IsDebuff(buff) ? ActiveSkillSys::Check_Debuff_Apply : ActiveSkillSys::Check_buff_Apply;
    hook(use.caster, target, !use.skill.bMadeByAwaken);
}

bool WinsRoll(const Laying& laying, BattleSquadSlot& target) {
    // No draw is made here and the chance is not read, so a row with a chance of 0 still lands.
    if (laying.rule.roll == Rule::Roll::None) return true;
    if (laying.rule.roll == Rule::Roll::ThenForced) return ActiveSkillSys::IsSuccessProbMustBuff(laying.chance);
    return ActiveSkillSys::IsSuccessSpellBuff(laying.use.caster, target, laying.buff, laying.chance);
}

bool IsBetweenLifeAndDeath(const BattleSquadSlot& slot) {
    return slot.buffDish.IsExistRebirthBlessing() || Battlefield::Running().logManager.CheckHaveCantDie(&slot);
}

void CastOn(Laying& laying, SkillTarget target) {
    // The hook comes before the cast, so awakened skills answer the attempt even when the dish
    // then refuses the buff.
    FireApplyHook(laying.use, laying.buff, target.slot);
    // Read anew for each target and after the hook, so a change the hook makes to the caster's
    // stats is already in the value.
    laying.cast.attacker_atk = ActiveSkillSys::GetBuffValue(laying.use.caster, laying.buff);
    BuffDish& dish = target.slot.buffDish;
    // The result of an inner buff goes into a flag of its own. In a chain that lays the outer buff
    // first, the outer result stays readable beside it.
    const bool accepted = laying.IsForced() ? dish.SpellDirect(laying.cast) : dish.Spell(laying.cast);
    (laying.rule.inner ? target.entry.isInnerBuffApply : target.entry.isApplyed) = accepted;
}

void HealTheSleeper(const SkillUse& use, BattleSquadSlot& target) {
    // The percentage comes from the main entry, whichever entry laid the buff. Maximum hit points
    // of 1,999 at 15 percent give 29,985 hundredths and so 299 after rounding down. The product is
    // taken in 64 bits because large hit points times a percentage can exceed 32.
    const int64_t hundredths = int64_t{target.MAX_HP()} * use.skill.MainSPI().value_cypher;
    HandOver(target, HealingOf(FloorToInt(static_cast<float>(hundredths) / 100), true), nullptr);
    target.ShowText(EffectText::DEEP_SLEEP);
}

void LayOn(Laying& laying, SkillTarget target) {
    const Rule& rule = laying.rule;
    // The roll comes before the check for blessings, so the random draw is spent even on a target
    // that cannot take the buff.
    bool succeeds = WinsRoll(laying, target.slot);
    // A forced or healing buff never lands on a unit that waits for a rebirth or is marked as
    // unable to die. A plain buff is not held back by this.
    if ((laying.IsForced() || rule.heals) && IsBetweenLifeAndDeath(target.slot)) succeeds = false;
    // Set before the result is looked at: a target that resists has still been reached.
    target.entry.isHited = true;
    target.entry.isInnerBuffApply = false;
    // An inner buff leaves this flag alone, since it may hold the result of the outer buff laid
    // one step earlier.
    if (!rule.inner) target.entry.isApplyed = false;
    if (!succeeds) return;

    if (rule.adjust) rule.adjust(laying.use, target.slot, laying.cast);
    // An exception buff passes over its own caster unless it is forced. The caster is told by unit
    // id, and only the cast is skipped: the adjustment has been made and a healing rule still
    // heals.
    const bool sparesCaster = laying.buff.IsException() && !laying.IsForced();
    if (!sparesCaster || target.slot.unit_id != laying.use.caster.unit_id) CastOn(laying, target);
    // Follows from the won roll, not from the dish accepting the buff.
    if (rule.heals) HealTheSleeper(laying.use, target.slot);
}

void LayOnTargets(const SkillUse& use, const Rule& rule, const Buff& buff, int32_t chance) {
    const BuffCast cast{.buff_rsc_id = buff.buff_rsc_id,
                        .attacker_slot = &use.caster,
                        .bUpdate = use.skill.bMadeByAwaken,
                        .bActiveSkill = use.skill.bMadeByAwaken,
                        .bSeedOfLifeBuff = true};
    Laying laying{use, rule, buff, chance, cast};
    for (const SkillTarget target : use.LivingTargets()) {
        // The filter is asked just before each target's turn, so it sees what the casts on earlier
        // targets have changed. A target it turns away keeps the flags it had.
        if (!rule.reaches || rule.reaches(use, target)) LayOn(laying, target);
    }
}

}  // namespace
}  // namespace Buffing

void ActiveSkillSys::AffectPatternBUFF(const SkillUse& use, BUFF_TYPE type) {
    using namespace ActivePattern;
    const Buffing::Rule& rule = Buffing::RuleOf(type);
    const Buff* buff = NeededBuffRow(use.BuffRscId());
    // The chance goes with the buff: the main entry uses the first pair of the skill, all other
    // entries the second.
    int32_t chance = use.IsMainEntry() ? use.skill.buff1_prob_cypher : use.skill.buff2_prob_cypher;
    if (buff && rule.inner) {
        const bool sameChance = use.entry.pattern == BUFF_APPLY_AND_INNER_DEBUFF_APPLY_SAME_PROB ||
                                use.entry.pattern == BUFF_APPLY_AND_INNER_DEBUFF_MUST_APPLY_SAME_PROB;
        // The value of the outer row serves as the chance of the inner buff. With a skill chance
        // of 80 and an outer value of 30, the inner buff rolls at 30, or at 80 for the patterns
        // with the same chance. This must be read before the next line replaces the row. A forced
        // inner buff ignores either number.
        if (!sameChance) chance = buff->value;
        buff = NeededBuffRow(buff->invoke_rsc_id);
    }
    if (buff) Buffing::LayOnTargets(use, rule, *buff, chance);
    // Stands outside the check for the row, so cool times and revivals follow even when there was
    // no buff to lay.
    if (rule.after) rule.after(use);
}

void ActiveSkillSys::AffectPatternBUF_DIRECT(const SkillUse& use) {
    // Takes the first buff of the skill even when the use is for another entry. No chance is
    // rolled and no rule applies.
    const Buff* buff = NeededBuffRow(use.skill.buff1_rsc_id);
    if (!buff) return;
    for (const auto [entry, slot] : use.AllTargets()) {
        if (!slot.IsLivingUnit()) continue;
        Buffing::FireApplyHook(use, *buff, slot);
        const bool tookHold = slot.buffDish.SpellDirect({.buff_rsc_id = buff->buff_rsc_id,
                                                         .attacker_atk = FinalStats(use.caster).ATK(),
                                                         .attacker_slot = &use.caster,
                                                         .bUpdate = true,
                                                         .bActiveSkill = true,
                                                         .bSeedOfLifeBuff = true});
        // The flags are only ever raised here: a refused cast leaves what an earlier step has
        // written.
        if (tookHold) entry.isHited = entry.isApplyed = true;
    }
}

// The result travels as the attacker_atk of the cast. For the one pattern that builds on defence
// it carries a share of the caster's DEF instead: a DEF of 1,250 and a value of 15 give 187.5, cut
// to 187.
int32_t ActiveSkillSys::GetBuffValue(const Slot& caster, const Buff& buff) {
    if (buff.pattern_rsc_id != SkillPatternInfo::DEF_UP_PLUS_TARGET_DEF_PERCENT) return FinalStats(caster).ATK();
    return TruncateToInt(static_cast<float>(FinalStats(caster).DEF()) * static_cast<float>(buff.value) / 100);
}

namespace PatternHandlers {
namespace {

void ApplyWhenHurt(const SkillUse& use) {
    // The rate is a fraction and the value a percentage: with a value of 50, a rate of 0.49
    // applies the buff and exactly 0.5 does not.
    if (use.caster.RemainHPRate() * 100 < static_cast<float>(use.Value()))
        Apply<BUFF_TYPE::APPLY_ATTACKER_HP_UNDER_N>(use);
}

void ApplyWhenHealthy(const SkillUse& use) {
    if (ActiveSkillSys::HasHPRateAskedBy(use.caster, use.skill)) Apply<BUFF_TYPE::APPLY>(use);
}

// For those whom the buff cannot reach.
void RelieveTheWarded(const SkillUse& use, bool prolongsBuffs) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (!Buffing::WardsOffBuffs(slot)) continue;
        if (prolongsBuffs && slot.buffDish.IsExistBuff()) Durations::ChangeBuffs(slot, true, use.Value());
        if (slot.buffDish.IsExistDebuff()) Durations::ChangeDebuffs(slot, false, use.Value());
        // A warded target counts as reached even when it had no buff or debuff whose duration
        // could change.
        entry.isHited = true;
    }
}

void CleansePastImmunity(const SkillUse& use) {
    // Takes all living targets and does not ask whether the buff of the step before has landed on
    // them.
    for (const auto [entry, slot] : use.LivingTargets())
        ActiveSkillSys::UNSPELL_MUST_ALL_DEBUFF(use.caster, slot, &entry);
}

void ProlongDebuffs(const SkillUse& use) {
    // Comes before the new debuff in its chain, so only debuffs the target already carries are
    // prolonged.
    for (const SkillTarget target : use.LivingTargets()) Durations::ProlongDebuffsIfAny(target, use.Value());
}

void StackOnCasterOrApply(const SkillUse& use) {
    const Buff* row = NeededBuffRow(use.skill.buff1_rsc_id);
    if (!row) return;
    // Looks on the caster, not on the targets, and by pattern: a buff from another row with the
    // same pattern also takes the stack. Without one, the buff is forced on the targets of the
    // use.
    BuffInstance* held = use.caster.buffDish.GetBuff(row->pattern_rsc_id);
    if (!held) return Apply<BUFF_TYPE::APPLY_MUST>(use);
    held->PassStack(1);
    held->UpdateDuration(0);
}

// These two cast on all targets for each that is marked.
void ApplyInnerForEachCarrier(const SkillUse& use) {
    for (const auto [entry, slot] : use.Targets()) {
        // With three living targets of which two carry the buff, the inner buff is cast twice on
        // all three. Its chain lays the outer buff afterwards, so a buff from this very use does
        // not make a target a carrier.
        if (slot.buffDish.GetCountBuffByBuff_RSC_id(use.BuffRscId()) > 0) Apply<BUFF_TYPE::APPLY_INNER_BUFF_MUST>(use);
    }
}

void ApplyForEachFascinated(const SkillUse& use) {
    // Without the row there is nothing to cast, so the loop is not entered and the lookup is not
    // repeated for each fascinated target.
    if (!NeededBuffRow(use.skill.buff1_rsc_id)) return;
    for (const auto [entry, slot] : use.Targets()) {
        if (slot.buffDish.IsExistBuff_FASCINATED()) Apply<BUFF_TYPE::APPLY>(use);
    }
}

}  // namespace

// The steps inside Then are listed in the order they depend on: an outer buff before its inner
// one, the prolonging before the new debuff. Changing the order changes which targets or durations
// the later step finds.
Rows Buffs() {
    using enum BUFF_TYPE;
    constexpr auto kHasten = Reduce<REDUCE_TYPE::ACTIVESKILL_COOLTIME_DOWN>;
    constexpr auto kHastenUnhurt = Reduce<REDUCE_TYPE::ACTIVESKILL_COOLTIME_DOWN_1_BY_FULL_HP>;
    constexpr auto kFreeSquad = Reduce<REDUCE_TYPE::GLOBAL_COOLTIME_INIT_ATTCKET_SQUAD>;
    constexpr auto kBuffUnhurt = Apply<APPLY_FULL_HP_OR_UNRECOVERY>;
    constexpr auto kBuffUnhurtAndFreeSquad = Apply<APPLY_FULL_HP_OR_UNRECOVERY_INIT_GLOBAL_COOLTIME>;
    constexpr auto kHealHurt = Cure<CURE_TYPE::PERCENT_NOT_FULL_HP_RECOVERY>;
    constexpr auto kHealAndHastenHurt = Cure<CURE_TYPE::PERCENT_NOT_FULL_HP_RECOVERY_AND_SKILL_COOLTIME_DOWN>;
    constexpr auto Pattern_CURE_BUFF_IMMEDIATELY_APPLY = Apply<APPLY_REBIRTH_AFTER>;
    // The cleansing comes second, so it also meets whatever the buff step has left on the target.
    constexpr auto Pattern_BUFF_APPLY_AND_UNSPELL_DEBUFF = Then<Apply<APPLY>, CleansePastImmunity>;
    constexpr auto Pattern_DBUFF_APPLY_MUST_AND_INCREASE_DEBUFF_COUNT =
        Apply<APPLY_PROB_MUST_BUFF_AND_INCREASE_DEBUFF_COUNT>;
    // Static, so that a view of the table handed to the caller stays valid after the return.
    static constexpr Row kRows[] = {
        {BUFF_APPLY, Apply<APPLY>},
        {BUFF_APPLY_BUFF_EFFECT_UP_BY_ALONE, Apply<APPLY_BUFF_EFFECT_UP_BY_ALONE>},
        {BUFF_APPLY_BUFF_EFFECT_UP_BY_PER_TARGET, Apply<APPLY_BUFF_EFFECT_UP_BY_PER_TARGET>},
        {BUFF_APPLY_VARIABLE_DURATION, Apply<APPLY_VARIABLE_DURATION>},
        {BUFF_APPLY_INIT_GLOBAL_COOLTIME, Apply<APPLY_INIT_GLOBAL_COOLTIME>},
        {BUFF_APPLY_REBIRTH, Apply<APPLY_REBIRTH>},
        {BUFF_APPLY_ACTIVESKILL_COOLTIME_DOWN, Apply<APPLY_ACTIVESKILL_COOLTIME_DOWN>},
        {BUFF_APPLY_ATTACKER_HP_UNDER_N, ApplyWhenHurt},
        {REBIRTH_BUFF_IMMEDIATELY_APPLY, Pattern_CURE_BUFF_IMMEDIATELY_APPLY},
        {BUFF_APPLY_MUST, Apply<APPLY_MUST>},
        {BUFF_APPLY_HP_RATE_OVER_N, ApplyWhenHealthy},
        {BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME, Then<Apply<APPLY>, kHasten>},
        {BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_GLOBALCOOLTIME_INIT, Then<Apply<APPLY_INIT_GLOBAL_COOLTIME>, kHasten>},
        {FULL_HP_BUFF_APPLY_AND_NOT_FULL_HP_HEAL, Then<kBuffUnhurt, kHealAndHastenHurt>},
        {FULL_HP_BUFF_APPLY_AND_NOT_FULL_HP_HEAL_GLOBALCOOLTIME_INIT, Then<kBuffUnhurtAndFreeSquad, kHealHurt>},
        {FULL_HP_BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_AND_NOT_FULL_HP_HEAL,
         Then<kBuffUnhurt, kHastenUnhurt, kHealHurt>},
        {FULL_HP_BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_AND_NOT_FULL_HP_HEAL_GLOBALCOOLTIME_INIT,
         Then<kBuffUnhurtAndFreeSquad, kHastenUnhurt, kHealAndHastenHurt>},
        {TARGET_DEBUFF_DURATION_DOWN_AND_BUFF_DURATION_UP_ALL_TARGET_BUFF_APPLY,
         Then<With<RelieveTheWarded, true>, Apply<APPLY_NOT_HAVE_IMMUNE>>},
        {TARGET_DEBUFF_DURATION_DOWN_AND_ALL_TARGET_BUFF_APPLY,
         Then<With<RelieveTheWarded, false>, Apply<APPLY_NOT_HAVE_IMMUNE>>},
        {BUFF_APPLY_AND_INNER_DEBUFF_APPLY_SAME_PROB, Then<Apply<APPLY>, Apply<APPLY_INNER_BUFF>>},
        {BUFF_APPLY_AND_INNER_DEBUFF_MUST_APPLY_SAME_PROB, Then<Apply<APPLY>, Apply<APPLY_INNER_BUFF_MUST>>},
        {BUFF_APPLY_UNIT_CONNECTION, Apply<APPLY_CONNECTION>},
        {BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF, Pattern_BUFF_APPLY_AND_UNSPELL_DEBUFF},

        {DBUFF_APPLY, Apply<APPLY>},
        {DBUFF_APPLY_DEBUFF_EFFECT_UP_BY_ALONE, Apply<APPLY_BUFF_EFFECT_UP_BY_ALONE>},
        {DBUFF_APPLY_DEBUFF_EFFECT_UP_BY_PER_TARGET, Apply<APPLY_BUFF_EFFECT_UP_BY_PER_TARGET>},
        {DBUFF_APPLY_CURE, Apply<APPLY_CURE>},
        {DBUFF_APPLY_MUST, Apply<APPLY_MUST>},
        {DBUFF_APPLY_ATTACKER_HP_UNDER_N, ApplyWhenHurt},
        {DBUFF_APPLY_AND_IMMEDIATELY, Apply<APPLY>},
        {DBUFF_APPLY_AND_INNER_DEBUFF_APPLY, Then<Apply<APPLY>, Apply<APPLY_INNER_BUFF>>},
        {DBUFF_UP_AND_DEBUFF_APPLY, Then<ProlongDebuffs, Apply<APPLY>>},
        {DBUFF_APPLY_MUST_AND_IMMEDIATELY, Apply<APPLY_MUST>},
        {DBUFF_APPLY_MUST_AND_STACK_UP_TARGET_COUNT_N, StackOnCasterOrApply},
        {DBUFF_APPLY_MUST_CONDITION_BY_TARGET_ACCURE, Apply<APPLY_MUST_CONDITION_TARGET_ACCURE>},
        {DBUFF_APPLY_MUST_CONDITION_BY_TARGET_DEF,
         Then<Apply<APPLY_MUST_CONDITION_TARGET_DEF>, Apply<APPLY_CONDITION_TARGET_DEF_OVER>>},
        {DBUFF_APPLY_AND_INCREASE_DEBUFF_COUNT, Apply<APPLY_BUFF_AND_INCREASE_DEBUFF_COUNT>},
        {DBUFF_APPLY_AND_INNER_DEBUFF_APPLY_GLOBAL_COOL_TIME_INIT,
         Then<Apply<APPLY>, Apply<APPLY_INNER_BUFF>, kFreeSquad>},
        {DBUFF_APPLY_PROB_MUST_AND_INCREASE_DEBUFF_COUNT, Pattern_DBUFF_APPLY_MUST_AND_INCREASE_DEBUFF_COUNT},
        {DBUFF_APPLY_PROB_MUST, Apply<APPLY_PROB_MUST>},
        {DBUFF_APPLY_AND_EXIST_DEBUFF_INNER_DEBUFF, Then<ApplyInnerForEachCarrier, Apply<APPLY>>},
        {DBUFF_APPLY_AND_EXIST_PARTICULAR_DEBUFF, ApplyForEachFascinated},
        {DBUFF_APPLY_AND_UNSPELL_ALL_BUFF, Then<Apply<APPLY>, ActiveSkillSys::AffectPattern_UNSPELL_ALL_BUFF>},
        {DBUFF_APPLY_AND_GLOBALCOOLTIME_INIT, Then<Apply<APPLY>, kFreeSquad>},
    };
    return kRows;
}

}  // namespace PatternHandlers
}  // namespace gh
