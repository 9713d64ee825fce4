// Effects that take or set hit points without a blow: no roll, no hook, no counter, and past the shield.

#include "battle/presentation/QFBattleDamage.h"
#include "battle/skills/DamageGuards.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/targeting/TargetingPattern.h"
#include "core/SaturatingCast.h"

namespace gh::PatternHandlers {
namespace {

enum class ShareOf { CurrentHP, FullHP };

// Marks the target and fills the damage list even if there is no display; the hit points change
// only through one. A negative amount counts as 0.
void TakeHitPoints(const SkillUse& use, SkillTarget target, int32_t amount) {
    BattleDamageInfo number;
    number.SetDamageOnlyHp(std::max(amount, 0), use.IsMagic());
    number.target_count = use.log.targetSet.targetCount;
    use.log.damageList.push_back({number.degree, false});
    target.entry.isHited = true;
    if (QFBattleDamage* display = target.slot.BattleDamage()) display->SetDamageOnlyHp({&number, 1}, &use.caster);
}

void AffectPatternHIT_HP_PERCENT(const SkillUse& use, int32_t percent, ShareOf base) {
    const float rate = static_cast<float>(percent) / 100;
    use.log.damageList.clear();
    for (const SkillTarget target : use.AllTargets()) {
        BattleSquadSlot& slot = target.slot;
        if (!slot.IsLivingUnit()) continue;
        const auto whole = static_cast<float>(base == ShareOf::FullHP ? slot.MAX_HP() : slot.HP());
        // Takes at least 1 point, even at 0 percent: 15 percent of 1999 gives 299, and 15 percent
        // of 4 gives 1 instead of 0. A target with the rebirth blessing loses 0 but is still
        // marked as hit and listed.
        int32_t amount = slot.buffDish.IsExistRebirthBlessing() ? 0 : std::max(FloorToInt(rate * whole), 1);
        // The blessing is dealt with above, so the chain without blessings is enough here.
        DamageGuards::Pass(DamageGuards::Chain::NoBlessings, slot, use.caster, amount);
        TakeHitPoints(use, target, amount);
    }
}

// The guards meet the change in either direction.
void AffectPatternHIT_HP_X(const SkillUse& use, int32_t hitPoints) {
    use.log.damageList.clear();
    for (const SkillTarget target : use.AllTargets()) {
        if (!target.slot.IsLivingUnit()) continue;
        // The sign tells the direction. From 500 to 1 the change is -499 and becomes damage; from
        // 500 to 800 it is 300 and becomes healing. In 64 bits neither the difference nor its
        // absolute value can overflow.
        const int64_t change = int64_t{hitPoints} - target.slot.HP();
        int32_t amount = SaturatingCast(std::abs(change));
        DamageGuards::Pass(DamageGuards::Chain::Full, target.slot, use.caster, amount);
        // Covers a target that is at the value already and one whose guards left nothing. Neither
        // is marked as hit.
        if (amount < 1) continue;
        if (change < 0) {
            TakeHitPoints(use, target, amount);
        } else {
            // Healing does not go through TakeHitPoints, so the mark is set here, and the damage
            // list gets no line for it.
            target.entry.isHited = true;
            HandOver(target.slot, HealingOf(amount, use.IsMagic()), &use.caster);
        }
    }
}

// The buff is cast on the whole set after each target, so the earlier ones receive it more often.
void AffectPatternHIT_HP_X_AND_UNSPELL_AND_BUFF(const SkillUse& use) {
    use.log.damageList.clear();
    for (const SkillTarget target : use.AllTargets()) {
        if (!target.slot.IsLivingUnit()) continue;
        // The dispelling has to precede the cast below, or it would strip this target of what it
        // just got. With A and B as targets, A meets two casts after its dispelling, and B one
        // before and one after.
        target.slot.buffDish.UnspellAllBuff(false, false);
        target.slot.buffDish.UnspellAllDebuf(false, false);
        // A value above the target's maximum is cut to it.
        target.slot.SetHP_DELAY(std::min(use.Value(), target.slot.MAX_HP()));
        target.slot.SetSHIELD_DELAY(0);
        ActiveSkillSys::AffectPatternBUF_DIRECT(use);
    }
}

void AffectPatternBuffDurationChangeSPI(const SkillUse& use, int32_t turns, BUFF_DURATION_TYPE type) {
    // Works on a copy, because the value of the entry itself is the percentage that TakeShare
    // reads. With 30 in the entry and 1 turn, the share stays 30 percent and the duration step
    // sees 1 in both value fields.
    ActiveSkillPatternInfo entry = use.entry;
    entry.value = entry.value_cypher = turns;
    ActiveSkillSys::AffectPatternBuffDuration({use.caster, use.log, use.skill, entry}, type);
}

// --- The handlers

template <ShareOf base>
void TakeShare(const SkillUse& use) {
    AffectPatternHIT_HP_PERCENT(use, use.Value(), base);
}

void SetToValue(const SkillUse& use) {
    AffectPatternHIT_HP_X(use, use.Value());
}

void TakeShareOfOneOrDebuffAll(const SkillUse& use) {
    use.log.targetSet.isPatternChange ? Apply<BUFF_TYPE::APPLY>(use) : TakeShare<ShareOf::FullHP>(use);
}

void TakeShareOrAllButOneWhenAlone(const SkillUse& use) {
    // With fewer than two of the caster's squad alive, the targets are set to 1 hit point: one
    // with 800 loses 799, unless its guards change that.
    SquadOf(use.caster).GetAliveSlotCount() < 2 ? AffectPatternHIT_HP_X(use, 1) : TakeShare<ShareOf::FullHP>(use);
}

bool CanStrike(const SkillUse& use) {
    return use.EntryCount() > 0 && !use.caster.IsDiedUnit();
}

// Half of the share that the caster has lost itself.
void TakeShareByOwnWounds(const SkillUse& use) {
    if (!CanStrike(use)) return;
    // A caster with 250 of 1000 hit points has lost 0.75, and half of that is 37.5 percent,
    // rounded up to 38. An unhurt caster comes to 0 percent, which still takes the least amount of
    // 1.
    const float lost = 1 - static_cast<float>(use.caster.HP()) / static_cast<float>(use.caster.MAX_HP());
    AffectPatternHIT_HP_PERCENT(use, CeilToInt(lost * 0.5f * 100), ShareOf::CurrentHP);
}

void Pattern_HHP_PERCENT_TARGET_REMAINHP_ATTRIBUTE_COUNT(const SkillUse& use) {
    // Ten percent for each attribute counted: three of them take 30 percent of what the target has
    // left.
    if (CanStrike(use))
        AffectPatternHIT_HP_PERCENT(use, 10 * use.log.targetSet.GetAttributeCount(), ShareOf::CurrentHP);
}

// A hit that costs the caster its ambition and a part of its hit points.
void StrikeWithAmbition(const SkillUse& use) {
    constexpr int32_t kPriceInPercent = 30;
    BuffDish& buffs = use.caster.buffDish;
    const bool isAmbitious = buffs.IsExistBuffPattern(SkillPatternInfo::AMBITION);
    // Without the buff nothing happens at all, neither the strike nor its price.
    if (!CanStrike(use) || use.LivingTargets().empty() || !isAmbitious) return;

    Hit<HIT_TYPE::PERCENT>(use);
    // Must follow the strike, which would otherwise land on the caster. The target set stays on
    // the caster afterwards, and the damage list then holds the price and not the strike.
    TargetingPattern::SetTargetPatternID(use.caster, use.log.targetSet, TargetingPattern::TARGET_MYSLEF);
    AffectPatternHIT_HP_PERCENT(use, kPriceInPercent, ShareOf::CurrentHP);
    // Looked up again and tested, since the buff may have gone during the strike.
    if (BuffInstance* ambition = buffs.GetBuff(SkillPatternInfo::AMBITION)) buffs.RemoveBuff(*ambition);
    buffs.StartUpdateBuffs();
    use.caster.ShowText(EffectText::AMBITION);
}

// The caster pays a tenth of its hit points for each main target, but never its last.
void AffectPatternHP_PERCENT_TARGET_COUNT(const SkillUse& use) {
    const auto targets = static_cast<float>(use.log.targetSet_MainTarget.targetDic.size());
    if (targets == 0 || use.caster.IsDiedUnit()) return;
    // Five targets halve the hit points: 1001 become 500. From ten targets on, the factor is 0 or
    // less and the lower bound leaves 1. The value is set directly, without the guards.
    use.caster.SetHP_DIR(std::max(FloorToInt((1 - 0.1f * targets) * static_cast<float>(use.caster.HP())), 1));
}

}  // namespace

Rows HitPointChanges() {
    constexpr auto Pattern_HP_PERCENT_TARGET_COUNT = AffectPatternHP_PERCENT_TARGET_COUNT;
    static constexpr Row kRows[] = {
        {HP_PERCENT, TakeShare<ShareOf::CurrentHP>},
        {HP_PERCENT_TARGET_COUNT, Pattern_HP_PERCENT_TARGET_COUNT},
        {HP_PERCENT_TARGET_FULLHP, TakeShare<ShareOf::FullHP>},
        {HP_PERCENT_TARGET_REMAINHP, TakeShareByOwnWounds},
        {HP_PERCENT_TARGET_REMAINHP_ATTRIBUTE_COUNT, Pattern_HHP_PERCENT_TARGET_REMAINHP_ATTRIBUTE_COUNT},
        {HP_PERCENT_TARGET_FULL_HP_NOT_TARGET_ENEMY_DEBUFF, TakeShareOfOneOrDebuffAll},
        {HP_PERCENT_TARGET_FULLHP_AND_DEBUFF_UP,
         Then<TakeShare<ShareOf::FullHP>, With<AffectPatternBuffDurationChangeSPI, 1, BUFF_DURATION_TYPE::DEBUFF_UP>>},
        {HIT_PERCENT_BY_HP_30_PERCENT_DOWN, StrikeWithAmbition},
        {HP_PERCENT_TARGET_DEBUFF_OR_ALIVE_ALLY_HP_1, TakeShareOrAllButOneWhenAlone},
        {HP_STATIC_X, SetToValue},
        {HP_STATIC_X_AND_UNSPELL_AND_BUFF, AffectPatternHIT_HP_X_AND_UNSPELL_AND_BUFF},
    };
    return kRows;
}

}  // namespace gh::PatternHandlers
