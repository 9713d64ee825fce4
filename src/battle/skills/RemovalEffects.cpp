/*
 * Takes buffs and debuffs off units and runs what their removal sets off. The dispel functions of
 * ActiveSkillSys handle one unit each: they check blessings and immunity where these apply, run
 * final effects while the buffs are still in the dish, strip them, mark the target entry as hit
 * and then call the follow-up hooks. The handlers below them pick targets and counts from a
 * SkillUse, and Removals() ties each pattern to its handler. That order within a dispel matters,
 * since the final effects and blessings are found by what the unit still carries.
 */
#include "battle/buffs/BuffSys.h"
#include "battle/skills/DurationEffects.h"
#include "battle/skills/PatternHandlers.h"

namespace gh {
namespace Removing {
namespace {

using enum SkillPatternInfo::PATTERN;

// The buffs that do something as they are dispelled, in the order in which they do it.
struct FinalEffect {
    int32_t pattern;
    // A member function of the slot; the flag tells it to remove its buff itself, and the instance
    // may be null, as it is in RunFinalEffects.
    void (BattleSquadSlot::*run)(bool bRemove, const BuffInstance*);
};
constexpr FinalEffect kFinalEffects[] = {
    {CURE_AFTER_BLOCK_TARGET_HP_1_LESS, &BattleSquadSlot::CureAfterBlockTargetHp1Less},
    {BIRTH_OF_STAR, &BattleSquadSlot::DoBirthOfStar},
    {GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL, &BattleSquadSlot::GroggyImmuneAndUnspellReduceSkill},
    {SEEDS_OF_LIFE, &BattleSquadSlot::SeedsOfLifeSkill},
};

// With endsBlock, the buff that keeps the last hit point goes in the same step.
void RunFinalEffects(BattleSquadSlot& unit, bool endsBlock, auto isDispelled) {
    for (const auto& [pattern, run] : kFinalEffects) {
        // isDispelled is asked afresh before each effect, so a test that reads the live dish sees
        // what earlier effects did to it. The flag can be true only for the block buff; the others
        // get false whatever endsBlock says.
        if (isDispelled(pattern)) (unit.*run)(endsBlock && pattern == CURE_AFTER_BLOCK_TARGET_HP_1_LESS, nullptr);
    }
}

bool HasPattern(const BuffDish::List& buffs, int32_t pattern) {
    return std::ranges::any_of(buffs, [=](const auto& buff) { return PatternOf(*buff) == pattern; });
}

void Mark(BattleTargetSquad* entry) {
    // The entry may be null, as when ShedToProlong finds no main target; then there is nothing to
    // mark.
    if (entry) entry->isHited = true;
}

// Does nothing for a pattern other than these three, so callers may pass whichever pattern they
// are removing.
void EndBlessing(BattleSquadSlot& unit, int32_t blessing) {
    if (blessing == DIE_AFTER_BLESSING) unit.DieAfterBless();
    if (blessing == DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE) unit.DieAfterBlessUnSpellBuffImmune();
    if (blessing == CURE_AFTER_BLESSING) unit.CureAfterBless();
}

// A dispel that meets one of these blessings ends it, in death or cure, and takes all buffs along.
bool MeetsBlessing(BattleSquadSlot& unit, BattleTargetSquad* entry, std::initializer_list<int32_t> blessings) {
    // The order of the list is the order of precedence: with two of the blessings on a unit, only
    // the first one listed is ended.
    const auto* met =
        std::ranges::find_if(blessings, [&](int32_t one) { return unit.buffDish.IsExistBuffPattern(one); });
    if (met == blessings.end()) return false;
    // The blessing ends while the unit still has its buffs; the rebirth timings, due only for the
    // cure, come after all buffs are gone.
    EndBlessing(unit, *met);
    unit.buffDish.UnspellAllBuff(true, true);
    Mark(entry);
    if (*met == CURE_AFTER_BLESSING) unit.FireRebirthTimings();
    return true;
}

bool MeetsAnyBlessing(BattleSquadSlot& unit, BattleTargetSquad* entry) {
    return MeetsBlessing(unit, entry,
                         {DIE_AFTER_BLESSING, DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE, CURE_AFTER_BLESSING});
}

bool MeetsBlessingWithoutImmunity(BattleSquadSlot& unit, BattleTargetSquad* entry) {
    // The blessing that brings its own immunity is left out, so a unit holding it is not ended
    // here and the caller's dispel goes on to its own checks.
    return MeetsBlessing(unit, entry, {DIE_AFTER_BLESSING, CURE_AFTER_BLESSING});
}

int32_t DispelChosen(BattleSquadSlot& unit, BattleTargetSquad* entry, const BuffDish::List& chosen) {
    // Judged by the chosen buffs, not by the dish: a unit that keeps its SEEDS_OF_LIFE because
    // another buff was picked does not trigger it.
    RunFinalEffects(unit, false, [&](int32_t pattern) { return HasPattern(chosen, pattern); });
    unit.buffDish.UnspellBuffDebuffList(chosen);
    Mark(entry);
    // Counts the buffs picked, which can be fewer than the caller asked for.
    return static_cast<int32_t>(chosen.size());
}

}  // namespace
}  // namespace Removing

// --- Buffs

// No immunity holds against this one.
void ActiveSkillSys::UNSPELL_N_BUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count) {
    // Leaves before the hooks in both cases, with no buff to take and when a blessing has ended
    // the dispel.
    if (!unit.buffDish.IsExistBuff() || Removing::MeetsAnyBlessing(unit, entry)) return;
    Removing::DispelChosen(unit, entry, unit.buffDish.GetBuffList(Buff::BUFF_TYPE::BUFF, count));
    FireDispelHooks(caster, unit);
}

void ActiveSkillSys::UNSPELL_RANDOM_N_BUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count) {
    if (!unit.buffDish.IsExistBuff() || Removing::MeetsAnyBlessing(unit, entry)) return;
    const BuffDish::List chosen = unit.buffDish.GetBuffListRandomN(count);
    // Immunity saves the buffs but not the rest: the text appears, the resistance check runs, and
    // the dispel hooks fire below all the same.
    if (unit.HaveUnspllBuffImmune()) {
        unit.ShowText(EffectText::IMMUNE_DISPEL);
        Check_Buff_Unspell_Resistance(caster, unit);
    } else {
        Removing::DispelChosen(unit, entry, chosen);
    }
    FireDispelHooks(caster, unit);
}

// Returns how many buffs went, which ShedToProlong uses as a number of turns. Nothing to dispel, a
// blessing met and immunity all give 0, though only the immune case still fires the hooks.
int32_t ActiveSkillSys::UNSPELL_N_BUFF_CHECK_IMMUNE(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count) {
    if (!unit.buffDish.IsExistBuff() || unit.buffDish.IsExistBuff_DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE())
        return 0;
    if (Removing::MeetsBlessingWithoutImmunity(unit, entry)) return 0;
    int32_t removed = 0;
    if (unit.HaveUnspllBuffImmune()) {
        Check_Buff_Unspell_Resistance(caster, unit);
    } else {
        removed = Removing::DispelChosen(unit, entry, unit.buffDish.GetBuffList(Buff::BUFF_TYPE::BUFF, count));
    }
    FireDispelHooks(caster, unit);
    return removed;
}

void ActiveSkillSys::UNSPELL_ALL_BUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry) {
    if (Removing::MeetsBlessingWithoutImmunity(unit, entry)) return;
    if (unit.HaveUnspllBuffImmune()) {
        Check_Buff_Unspell_Resistance(caster, unit);
    } else {
        // Passes true so that the block buff is ended by its own effect, and tests the live dish
        // because every buff is up for removal.
        Removing::RunFinalEffects(unit, true,
                                  [&](int32_t pattern) { return unit.buffDish.IsExistBuffPattern(pattern); });
    }
    unit.buffDish.UnspellAllBuff(true, true);
    Removing::Mark(entry);
    FireDispelHooks(caster, unit);
}

void ActiveSkillSys::UNSPELL_NOT_CHECK_IMMUNE_BUFF_BY_PATTERN(Slot& caster, Slot& unit, BattleTargetSquad* entry,
                                                              int32_t pattern) {
    Removing::EndBlessing(unit, pattern);
    if (pattern == SkillPatternInfo::CURE_AFTER_BLESSING) unit.FireRebirthTimings();
    // Only the effect that belongs to the given pattern can run. The function does not ask whether
    // the unit has that pattern, so callers must.
    Removing::RunFinalEffects(unit, false, [=](int32_t ending) { return ending == pattern; });
    unit.buffDish.UnspellPattern(pattern);
    Removing::Mark(entry);
    FireDispelHooks(caster, unit);
}

bool ActiveSkillSys::UNSPELL_BUFF(Slot& unit, BattleTargetSquad* entry, const BuffInstance& buff) {
    const int32_t pattern = PatternOf(buff);
    // False means that nothing was touched. Rebirth patterns are refused whether or not the unit
    // is immune.
    if (IsRebirthPattern(pattern) || unit.HaveUnspllBuffImmune()) return false;
    Removing::RunFinalEffects(unit, true, [=](int32_t ending) { return ending == pattern; });
    // Removal goes by pattern, not by the instance handed in. There is no caster among the
    // arguments, and no dispel hooks are fired.
    unit.buffDish.UnspellPattern(pattern);
    Removing::Mark(entry);
    return true;
}

void ActiveSkillSys::AffectPattern_UNSPELL_ALL_BUFF(const SkillUse& use) {
    // The binding's names refer to the battle's own entry and slot, so &entry marks the real
    // target and not a copy.
    for (const auto [entry, slot] : use.LivingTargets()) UNSPELL_ALL_BUFF(use.caster, slot, &entry);
}

// --- Debuffs

int32_t ActiveSkillSys::UNSPELL_N_DEBUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count) {
    // With nothing to remove, the entry stays unmarked and the follow-up check is skipped. Debuff
    // immunity is not asked about here, unlike in UNSPELL_ALL_DEBUFF.
    if (count < 1 || !unit.buffDish.IsExistDebuff()) return 0;
    const BuffDish::List chosen = unit.buffDish.GetBuffList(Buff::BUFF_TYPE::DEBUFF, count);
    // Has to be found in the chosen list and run before the removal; a DEATH_OF_STAR that was not
    // picked stays quiet.
    if (Removing::HasPattern(chosen, SkillPatternInfo::DEATH_OF_STAR)) unit.DoDeathOfStar(false, &caster);
    unit.buffDish.UnspellBuffDebuffList(chosen);
    Removing::Mark(entry);
    Check_Debuff_Unspell_After(caster, &unit);
    return static_cast<int32_t>(chosen.size());
}

void ActiveSkillSys::UNSPELL_ALL_DEBUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry) {
    if (!unit.buffDish.IsExistDebuff()) return;
    // An immune unit gets the text and nothing else: no mark and no follow-up check.
    if (unit.HaveUnspllDeBuffImmune()) return unit.ShowText(EffectText::UNSPELL_DEBUFF_IMMUNE);
    UNSPELL_MUST_ALL_DEBUFF(caster, unit, entry);
}

// The part without the immunity check, usable directly when debuffs must go regardless. It also
// marks a unit that had none.
void ActiveSkillSys::UNSPELL_MUST_ALL_DEBUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry) {
    if (unit.buffDish.IsExistBuff_DEATH_OF_STAR()) unit.DoDeathOfStar(true, &caster);
    unit.buffDish.UnspellAllDebuf(false, true);
    Removing::Mark(entry);
    Check_Debuff_Unspell_After(caster, &unit);
}

namespace PatternHandlers {
namespace {

void AffectPattern_UNSPELL_N_BUFF(const SkillUse& use, int32_t count) {
    // A count of 0, as when no water ally is found, ends here, so no blessing is met and no hook
    // fires.
    if (count < 1) return;
    for (const auto [entry, slot] : use.LivingTargets())
        ActiveSkillSys::UNSPELL_N_BUFF(use.caster, slot, &entry, count);
}

void DispelByValue(const SkillUse& use) {
    AffectPattern_UNSPELL_N_BUFF(use, use.Value());
}

void DispelForEachWaterAlly(const SkillUse& use) {
    const auto isWater = [](const BattleSquadSlot* ally) {
        // The possibility check comes first, so UnitIn is asked only about allies that pass it.
        return ally->IsPossibleOnTarget() && UnitIn(*ally).Row().Attribute() == Unit::AttributeType::WATER;
    };
    // Each counted ally is worth one buff from every living target: three of them take up to three
    // buffs from each.
    AffectPattern_UNSPELL_N_BUFF(use, static_cast<int32_t>(std::ranges::count_if(SquadOf(use.caster).squad, isWater)));
}

void DispelAtRandom(const SkillUse& use) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        ActiveSkillSys::UNSPELL_RANDOM_N_BUFF(use.caster, slot, &entry, use.Value());
    }
}

void DispelAllAndProlongDebuffs(const SkillUse& use) {
    for (const SkillTarget target : use.LivingTargets()) {
        ActiveSkillSys::UNSPELL_ALL_BUFF(use.caster, target.slot, &target.entry);
        // Value is the number of turns here, not a count of buffs; the debuffs are handled once
        // the buffs are dealt with.
        Durations::ProlongDebuffsIfAny(target, use.Value());
    }
}

// Also from the fallen.
void TakeBackSkillsBuff(const SkillUse& use) {
    const Buff* row = BuffSys::GetRSC(use.skill.buff1_rsc_id);
    // A skill whose buff1_rsc_id has no row has nothing to take back.
    if (!row) return;
    for (const auto [entry, slot] : use.Targets()) {
        // Needed because the removal below would run endings, mark the entry and fire hooks even
        // for a pattern that the unit lacks.
        if (!slot.buffDish.IsExistBuffPattern(row->pattern_rsc_id)) continue;
        ActiveSkillSys::UNSPELL_NOT_CHECK_IMMUNE_BUFF_BY_PATTERN(use.caster, slot, &entry, row->pattern_rsc_id);
    }
}

void AffectPattern_UNSPELL_N_BUFF_AND_DEBUFF(const SkillUse& use) {
    // The same value serves as limit for both kinds: 2 takes up to two buffs and then up to two
    // debuffs from each target.
    if (use.Value() < 1) return;
    for (const auto [entry, slot] : use.LivingTargets()) {
        ActiveSkillSys::UNSPELL_N_BUFF(use.caster, slot, &entry, use.Value());
        ActiveSkillSys::UNSPELL_N_DEBUFF(use.caster, slot, &entry, use.Value());
    }
}

void ForCasterThenOthers(const SkillUse& use, auto cleanse) {
    // Two passes over the targets, the first acting on the caster alone. If the caster is not a
    // target, that pass does nothing. The living targets are asked for again in the second pass,
    // so it goes by who is alive then.
    for (const bool castersTurn : {true, false}) {
        for (const SkillTarget target : use.LivingTargets()) {
            if ((&target.slot == &use.caster) == castersTurn) cleanse(target);
        }
    }
}

void AffectPatternALL_UNSPELL_N_DEBUFF(const SkillUse& use) {
    ForCasterThenOthers(use, [&](SkillTarget target) {
        ActiveSkillSys::UNSPELL_N_DEBUFF(use.caster, target.slot, &target.entry, use.Value());
    });
}

// The cure goes by the debuffs that the unit had, also when it keeps them.
void AffectPatternALL_UNSPELL_ALL_DEBUFF(const SkillUse& use, bool bCure) {
    // Value is a percentage of ATK per debuff, and the division by 100 waits until the end. ATK
    // 1000, a value of 50 and three debuffs make 150000 hundredths, a cure of 1500.
    const double hundredthsForEach = static_cast<double>(FinalStats(use.caster).ATK()) * use.Value();
    ForCasterThenOthers(use, [&](SkillTarget target) {
        // Must be counted before the cleansing, which would leave nothing to count.
        const auto hundredths = static_cast<float>(hundredthsForEach * target.slot.buffDish.ExistDeBuffCount());
        ActiveSkillSys::UNSPELL_ALL_DEBUFF(use.caster, target.slot, &target.entry);
        if (bCure) HandOver(target.slot, HealingOf(FloorToInt(hundredths / 100), true), nullptr);
    });
}

void CleanseInOrder(const SkillUse& use) {
    // Keeps the order of the targets, without putting the caster first, and gives no cure.
    for (const auto [entry, slot] : use.LivingTargets()) ActiveSkillSys::UNSPELL_ALL_DEBUFF(use.caster, slot, &entry);
}

// For each target the caster sheds some of its own, and the skill's buff on the target lasts as many turns longer.
void ShedToProlong(const SkillUse& use, decltype(&ActiveSkillSys::UNSPELL_N_DEBUFF) shed, int32_t toldPattern,
                   EffectText text) {
    const auto entries = use.Entries();
    // What is shed comes from the caster, but the entry marked as hit is the main target's, or
    // none if the skill has no main target.
    const auto main = std::ranges::find(entries, BattleTargetSquad::TARGET_TYPE::MAIN, &BattleTargetSquad::target_type);
    int32_t turns = 0;
    for (const SkillTarget target : use.Targets()) {
        if (target.slot.IsLivingUnit())
            turns = shed(use.caster, use.caster, main != entries.end() ? &*main : nullptr, use.Value());
        // The caster sheds anew for each living target, so its supply can run out: with a value of
        // 2 and five debuffs, three targets get 2, 2 and 1 turns. A count of 0 prolongs nothing.
        if (turns > 0) Durations::ProlongSkillsBuff(use, target, turns, toldPattern, text);
        // Runs once for each target, inside the loop, also when nothing was prolonged.
        if (use.skill.bMadeByAwaken) RunStepsAfterLastHit();
    }
}

}  // namespace

Rows Removals() {
    constexpr auto Pattern_UNSPELL_N_BUFF = DispelByValue;
    constexpr auto Pattern_UNSPELL_ALL_BUFF = ActiveSkillSys::AffectPattern_UNSPELL_ALL_BUFF;
    constexpr auto Pattern_UNSPELL_N_BUFF_AND_DEBUFF = AffectPattern_UNSPELL_N_BUFF_AND_DEBUFF;
    // Static because the function returns a span over these rows, which must outlive the call. The
    // constants above can be named in it because they are constexpr.
    static constexpr Row kRows[] = {
        {UNSPELL_N_BUFF, Pattern_UNSPELL_N_BUFF},
        {UNSPELL_N_BUFF_WARTER_ATTRIBUTE, DispelForEachWaterAlly},
        {UNSPELL_N_DEBUFF, AffectPatternALL_UNSPELL_N_DEBUFF},
        {UNSPELL_ALL_BUFF, Pattern_UNSPELL_ALL_BUFF},
        {UNSPELL_ALL_BUFF_AND_DURATION_UP, DispelAllAndProlongDebuffs},
        {UNSPELL_N_BUFF_AND_DEBUF_N_UP, With<ShedToProlong, ActiveSkillSys::UNSPELL_N_BUFF_CHECK_IMMUNE,
                                             SkillPatternInfo::FOX_BURN, EffectText::FOX_BURN_DEBUFF_UP>},
        {UNSPELL_RANDOM_N_BUFF, DispelAtRandom},
        {UNSPELL_BUFF_BY_DIE, TakeBackSkillsBuff},
        {UNSPELL_ALL_DEBUFF, With<AffectPatternALL_UNSPELL_ALL_DEBUFF, false>},
        {UNSPELL_ALL_DEBUFF_AND_CURE, With<AffectPatternALL_UNSPELL_ALL_DEBUFF, true>},
        {UNSPELL_N_DEBUFF_AND_BUFF_N_UP, With<ShedToProlong, ActiveSkillSys::UNSPELL_N_DEBUFF,
                                              SkillPatternInfo::FOX_RAIN, EffectText::FOX_RAIN_BUFF_UP>},
        {UNSPELL_ALL_DEBUFF_AWAKEN, CleanseInOrder},
        {UNSPELL_N_BUFF_AND_DEBUFF, Pattern_UNSPELL_N_BUFF_AND_DEBUFF},
        {UNSPELL_N_BUFF_AND_DEBUFF_AND_AVERAGE_REMAIN_HP_RATE,
         Then<AffectPattern_UNSPELL_N_BUFF_AND_DEBUFF, ActiveSkillSys::AffectPattern_SET_AVERAGE_REMAIN_HP_RATE>},
    };
    return kRows;
}

}  // namespace PatternHandlers
}  // namespace gh
