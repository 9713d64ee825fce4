/*
 * Applies the skills that fit no larger family: evening out HP, setting off or dispelling the star
 * buffs, trading a buff for a debuff, ending a blessing with a cure, and bursting damage over
 * time. Each handler walks the living targets of the SkillUse, changes their buffs or HP, and
 * hands over any number that results. Specials lists the handlers by pattern. The levelling of HP
 * stands outside that table, as a method of ActiveSkillSys.
 */
#include "battle/skills/DamageGuards.h"
#include "battle/skills/PatternHandlers.h"
#include "core/SaturatingCast.h"
#include "engine/base/Random.h"

namespace gh {

// Two walks are needed because the mean must be known before any rate changes: rates of 90, 50 and
// 10 leave each unit at 50. With no living target both walks are empty, so the division by a count
// of 0 is not reached.
void ActiveSkillSys::AffectPattern_SET_AVERAGE_REMAIN_HP_RATE(const SkillUse& use) {
    float sum = 0, count = 0;
    for (const auto [entry, slot] : use.LivingTargets()) {
        sum += slot.RemainHPRate();
        ++count;
    }
    for (const auto [entry, slot] : use.LivingTargets()) slot.SetRemainHPRate(sum / count);
}

namespace PatternHandlers {
namespace {

int32_t PercentOf(int32_t whole, int32_t percent) {
    // The product is taken in 64 bits, since 30000000 at 150 percent passes through 4500000000,
    // which 32 bits cannot hold. The result is rounded down: 15 percent of 999 gives 149.
    return FloorToInt(static_cast<float>(int64_t{whole} * percent) / 100);
}

void Do_BIRTH_DEATH_OF_STAR(bool bUnspell, BattleSquadSlot& unit) {
    // Noted before the birth runs, so that whatever the birth does to the buffs cannot change
    // whether the death follows.
    const bool hasDeath = unit.buffDish.IsExistBuff_DEATH_OF_STAR();
    if (unit.buffDish.IsExistBuff_BIRTH_OF_STAR()) unit.DoBirthOfStar(bUnspell);
    if (hasDeath) unit.DoDeathOfStar(bUnspell);
}

void AffectPatternBIRTH_DEATH_OF_STAR(const SkillUse& use, bool unspell) {
    for (const auto [entry, slot] : use.LivingTargets()) Do_BIRTH_DEATH_OF_STAR(unspell, slot);
}

// Debuffs and buffs that may not be removed are left out of the draw. False means that there was
// nothing to lose and that the dish is unchanged.
bool LoseRandomBuff(BuffDish& dish) {
    const BuffDish::List buffs =
        dish.Select([&](const BuffInstance& buff) { return !IsDebuff(buff) && dish.IsRemoveBuff(buff); });
    if (buffs.empty()) return false;
    dish.RemoveBuff(*buffs[static_cast<size_t>(Random::Int(0, static_cast<int>(buffs.size())))]);
    dish.StartUpdateBuffs();
    return true;
}

// Those who have no buff to lose are no targets for the rest of the action.
void AffectPattern_RANDOM_BUFF_CHANGE_DEBUFF(const SkillUse& use) {
    // Gathered during the walk and removed after it, because the walk runs over the very list that
    // RemoveTarget changes.
    SlotList spared;
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (LoseRandomBuff(slot.buffDish)) {
            entry.isHited = true;
        } else {
            spared.push_back(&slot);
        }
    }
    for (const BattleSquadSlot* slot : spared) use.log.targetSet.RemoveTarget(slot->unit_id);
    // Comes after the removal, so the change reaches just those who have paid with a buff.
    Apply<BUFF_TYPE::APPLY_CHANGE>(use);
    for (const auto [entry, slot] : use.LivingTargets()) slot.buffDish.StartBuffs();
}

// The blessing goes without the death that it would end in.
void AffectPatternPatternUNSPELL_DIE_AFTER_BLESSING_AND_CURE(const SkillUse& use) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        BuffInstance* blessing = slot.buffDish.GetBuff(SkillPatternInfo::DIE_AFTER_BLESSING);
        if (!blessing) continue;
        slot.buffDish.RemoveBuff_Immediately(*blessing);
        // With 5000 MAX_HP and a value of 20, the unit is healed by 1000. The number is marked as
        // magic and names no attacker.
        HandOver(slot, HealingOf(PercentOf(slot.MAX_HP(), use.Value()), true), nullptr);
        slot.FireRebirthTimings();
    }
}

// Each debuff that hurts over time becomes a share of the unit's own stat, taken at once.
void BurstAilments(const SkillUse& use, int32_t (FinalAbility::*stat)() const) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        // This both removes the ailments and answers how many there were, so it must be called
        // once per unit. Those without any get no number.
        const int64_t ailments = slot.buffDish.UnspellCONT_DMG();
        if (ailments == 0) continue;
        // The share is rounded down for one ailment and then multiplied: 15 percent of 2000 is
        // 300, and three ailments make 900. The product has 64 bits and is held within the range
        // of 32 instead of wrapping.
        int32_t amount = SaturatingCast(ailments * PercentOf((FinalStats(slot).*stat)(), use.Value()));
        ActiveSkillSys::CalFinalDamagForArena(slot, amount);
        DamageGuards::Pass(DamageGuards::Chain::NoRebirthBlessings, slot, use.caster, amount);
        // Built after the arena rule and the guards, so that it carries the amount they leave.
        BattleDamageInfo number = HarmOf(amount);
        number.target_count = use.log.targetSet.targetCount;
        HandOver(slot, number, &slot);
    }
}

// Both patterns share one body, and the stat to read is bound as a template argument.
constexpr auto AffectPatternUNSPELL_CONT_DMG_AND_HIT_PERCENT = With<BurstAilments, &FinalAbility::ATK>;
constexpr auto AffectPatternUNSPELL_CONT_DMG_AND_HIT_PERCENT_HP = With<BurstAilments, &FinalAbility::FULL_HP>;

}  // namespace

Rows Specials() {
    constexpr auto Pattern_RANDOM_BUFF_CHANGE_DEBUFF = AffectPattern_RANDOM_BUFF_CHANGE_DEBUFF;
    // Static, so the rows outlive the call that returns them.
    static constexpr Row kRows[] = {
        {UNSPELL_BIRTH_DEATH_OF_STAR, With<AffectPatternBIRTH_DEATH_OF_STAR, true>},
        {DO_BIRTH_DEATH_OF_STAR, With<AffectPatternBIRTH_DEATH_OF_STAR, false>},
        {RANDOM_BUFF_CHANGE_DEBUFF, Pattern_RANDOM_BUFF_CHANGE_DEBUFF},
        {UNSPELL_DIE_AFTER_BLESSING_AND_CURE, AffectPatternPatternUNSPELL_DIE_AFTER_BLESSING_AND_CURE},
        {UNSPELL_CONT_DMG_AND_HIT_PERCENT, AffectPatternUNSPELL_CONT_DMG_AND_HIT_PERCENT},
        {UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP, AffectPatternUNSPELL_CONT_DMG_AND_HIT_PERCENT_HP},
    };
    return kRows;
}

}  // namespace PatternHandlers
}  // namespace gh
