/*
 * Lowers the damage of a blow step by step, according to the buffs and awakened skills that
 * protect the target. Pass hands one amount by reference through blocks, blessings and floors, so
 * each step sees what the earlier ones left. Blocks set it to 0, blessings use themselves up
 * against it, and floors cut it so that some hit points remain. The floors also depend on the
 * damage already under way, which is either given by the caller or read from the target's queue.
 */
#include "battle/skills/DamageGuards.h"

#include "battle/presentation/QFBattleDamage.h"
#include "battle/skills/SkillUse.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingCast.h"

namespace gh {
namespace {

// The hit points and shield that the damage under way will leave.
int64_t RemainingAfter(const BattleSquadSlot& target, bool useTotal, int32_t total) {
    // The blow being guarded is not part of this total; the floors subtract it themselves. Nothing
    // queued counts as 0, and the result is 64 bits wide so that subtracting cannot overflow.
    if (!useTotal) total = target.BattleDamage() ? target.BattleDamage()->GetTotalDamage() : 0;
    return int64_t{target.HP_WITH_SHIELD()} - total;
}

// Cuts the blow to what may still be lost: 500 remaining with 1 kept allows 499. If less than the
// kept value remains, the blow becomes 0 and not a negative amount.
void LeaveHitPoints(BattleSquadSlot& target, int32_t& amount, int64_t remaining, int32_t kept, int32_t pattern) {
    amount = SaturatingCast(std::max<int64_t>(remaining - kept, 0));
    target.ShowPatternText(pattern);
}

void BlockWhole(BattleSquadSlot& target, int32_t& amount) {
    amount = 0;
    target.ShowText(EffectText::IMMUNE_DMG);
}

// Truncates, so 999 of 1000 is 99 percent. Shield is not counted here, unlike in RemainingAfter.
int32_t WholePercentOfHP(const BattleSquadSlot& slot) {
    return TruncateToInt(static_cast<float>(slot.HP()) / static_cast<float>(slot.MAX_HP()) * 100);
}

// Each blessing is offered only what the one before left over, and the first to bring the amount
// to 0 decides the answer. A blow that is already 0 touches none of them and yields None.
DamageGuards::Blessing PassBlessings(BattleSquadSlot& target, int32_t& amount) {
    using enum DamageGuards::Blessing;
    if (ActiveSkillSys::CalBlessBuff(target, amount)) return Absorbed;
    if (ActiveSkillSys::CalCureBlessBuff(target, amount)) return TurnedToHealing;
    return ActiveSkillSys::CalBlessShieldBuff(target, amount) ? Absorbed : None;
}

}  // namespace

// The order matters: a blocked blow uses up no blessing, and the floors must judge the amount that
// really gets through.
DamageGuards::Blessing DamageGuards::Pass(Chain chain, BattleSquadSlot& target, const BattleSquadSlot& attacker,
                                          int32_t& amount, std::optional<int32_t> underWay) {
    // Keeps a given total of 0 apart from no total at all, in which case the floors read the queue
    // instead.
    const bool isGiven = underWay.has_value();
    const int32_t total = underWay.value_or(0);
    ActiveSkillSys::CalBlockDamage(target, amount);
    ActiveSkillSys::CalHPRateBlockDamage(target, attacker, amount);
    const Blessing blessing = chain == Chain::NoBlessings ? Blessing::None : PassBlessings(target, amount);
    ActiveSkillSys::CalHpNLess(target, amount, isGiven, total);
    ActiveSkillSys::CalOnceStaticHpX(target, amount, isGiven, total);
    ActiveSkillSys::CalStaticHpXByDiversity(target, amount, isGiven, total);
    // The results of these two are dropped: they may lower the amount, but the blessing reported
    // to the caller stays the one found above.
    if (chain == Chain::Full) {
        ActiveSkillSys::CalDieAfterBlessing(target, amount);
        ActiveSkillSys::CalCureAfterBlessing(target, amount);
    }
    ActiveSkillSys::CalCureAfterBlockTargetHp1Less(target, amount, isGiven, total);
    return blessing;
}

bool DamageGuards::IsKeptAliveByAllies(BattleSquadSlot& unit) {
    return AwakenedSkillSys::CheckAllyStaticHPX(unit) || AwakenedSkillSys::CheckAllyAttackerStaticHPX(unit);
}

// --- Blocks

void ActiveSkillSys::CalBlockDamage(Slot& target, int32_t& amount) {
    if (target.buffDish.IsExistBuff_DAMAGE_BLOCK() || target.buffDish.IsExistBuff_DAMAGE_AFTER_BLOCK_DAMAGE() ||
        AwakenedSkillSys::CheckBlockDamage(target)) {
        BlockWhole(target, amount);
    }
}

// Blocks only if the target's whole percentage is strictly higher: 50.9 against 50.1 percent
// counts as equal and does not block.
void ActiveSkillSys::CalHPRateBlockDamage(Slot& target, const Slot& attacker, int32_t& amount) {
    if (AwakenedSkillSys::CheckHPRateBlockDamage(target) && WholePercentOfHP(target) > WholePercentOfHP(attacker)) {
        BlockWhole(target, amount);
    }
}

// --- Blessings

bool ActiveSkillSys::CalBlessBuff(Slot& target, int32_t& amount) {
    if (amount < 1) return false;
    BuffDish& buffs = target.buffDish;
    // BLESSING goes first, and BLESSING_IMMUNE is not used on the same blow even if some of it is
    // left.
    if (buffs.IsExistBuff_BLESSING()) {
        buffs.SetDegree_BLESSING(SkillPatternInfo::BLESSING, amount);
    } else if (buffs.IsExistBuff_BLESSING_IMMUNE()) {
        buffs.SetDegree_BLESSING(SkillPatternInfo::BLESSING_IMMUNE, amount);
    }
    return amount == 0;
}

bool ActiveSkillSys::CalCureBlessBuff(Slot& target, int32_t& amount) {
    if (amount < 1 || !target.buffDish.IsExistBuff_BLESSING_CURE()) return false;
    // Kept because SetDegree_BLESSING changes the amount. The healing is worked out from the whole
    // blow, and only if nothing of it is left.
    const int32_t blow = amount;
    target.buffDish.SetDegree_BLESSING(SkillPatternInfo::BLESSING_CURE, amount);
    if (amount != 0) return false;
    HandOver(target, HealingOf(blow, false), nullptr);
    return true;
}

bool ActiveSkillSys::CalBlessShieldBuff(Slot& target, int32_t& amount) {
    if (amount < 1 || !target.buffDish.IsExistBuff_BLESSING_SHIELD()) return false;
    const int64_t blow = amount;
    // Read before the blessing is used, so that the shield below does not depend on the buff still
    // being there.
    const int32_t shieldId = target.buffDish.GetBuff(SkillPatternInfo::BLESSING_SHIELD)->Row().invoke_rsc_id;
    target.buffDish.SetDegree_BLESSING(SkillPatternInfo::BLESSING_SHIELD, amount);
    if (amount != 0) return false;
    if (const Buff* shield = NeededBuffRow(shieldId)) {
        // The target gives itself a shield sized by the blow: 400 absorbed at a row value of 50
        // passes on 200. Without a row there is no shield, yet the blow still counts as absorbed.
        target.buffDish.Spell({.buff_rsc_id = shieldId,
                               .attacker_atk = TruncateToInt(static_cast<float>(blow * shield->value) / 100),
                               .attacker_slot = &target,
                               .bSeedOfLifeBuff = true});
    }
    return true;
}

bool ActiveSkillSys::CalDieAfterBlessing(Slot& target, int32_t& amount) {
    if (amount < 1) return false;
    // Both patterns can act on one blow; the second gets what the first left.
    for (const int32_t pattern :
         {SkillPatternInfo::DIE_AFTER_BLESSING, SkillPatternInfo::DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE}) {
        if (target.buffDish.IsExistBuffPattern(pattern)) target.buffDish.SetDegree_BLESSING(pattern, amount);
    }
    return amount == 0;
}

bool ActiveSkillSys::CalCureAfterBlessing(Slot& target, int32_t& amount) {
    if (amount < 1 || !target.buffDish.IsExistBuff_CURE_AFTER_BLESSING()) return false;
    target.buffDish.SetDegree_BLESSING(SkillPatternInfo::CURE_AFTER_BLESSING, amount);
    return amount == 0;
}

// --- Floors

void ActiveSkillSys::CalHpNLess(Slot& target, int32_t& amount, bool bUseInTotalDamage, int32_t inTotalDamage) {
    if (const BuffInstance* buff = target.buffDish.GetBuff(SkillPatternInfo::HP_N_LESS)) {
        const int32_t kept = FloorToInt(buff->GetValue());
        const int64_t remaining = RemainingAfter(target, bUseInTotalDamage, inTotalDamage);
        // With 700 remaining and 100 kept, a blow of 650 would leave 50, so it is cut to 600.
        // Landing exactly on the kept value also shows the text.
        if (remaining - amount <= kept) LeaveHitPoints(target, amount, remaining, kept, SkillPatternInfo::HP_N_LESS);
    }
    // Runs after the buff's own floor and tests the amount already lowered by it.
    CalAllyStaticHPX(target, amount, bUseInTotalDamage, inTotalDamage);
}

void ActiveSkillSys::CalAllyStaticHPX(Slot& target, int32_t& amount, bool bUseInTotalDamage, int32_t inTotalDamage) {
    if (!DamageGuards::IsKeptAliveByAllies(target)) return;
    const int64_t remaining = RemainingAfter(target, bUseInTotalDamage, inTotalDamage);
    if (remaining - amount <= 1)
        LeaveHitPoints(target, amount, remaining, 1, SkillPatternInfo::ALLY_OVER_2_HP_STATIC_X);
}

// Acts only on a blow that would leave less than 1, and is then spent. The buff's value is what
// remains, so it has to be read before the buff is removed.
void ActiveSkillSys::CalOnceStaticHpX(Slot& target, int32_t& amount, bool bUseInTotalDamage, int32_t inTotalDamage) {
    BuffInstance* buff = target.buffDish.GetBuff(SkillPatternInfo::ONCE_HP_STATIC_X);
    if (!buff) return;
    const int64_t remaining = RemainingAfter(target, bUseInTotalDamage, inTotalDamage);
    if (remaining - amount >= 1) return;
    LeaveHitPoints(target, amount, remaining, FloorToInt(buff->GetValue()), SkillPatternInfo::ONCE_HP_STATIC_X);
    buff->duration.RemoveBuff();
}

void ActiveSkillSys::CalStaticHpXByDiversity(Slot& target, int32_t& amount, bool bUseInTotalDamage,
                                             int32_t inTotalDamage) {
    BuffInstance* buff = target.buffDish.GetBuff(SkillPatternInfo::DIVERSITY);
    // Works like the floor above, but pays with one stack for each rescue and needs at least one
    // to act.
    if (!buff || buff->buffStack.StackCount() < 1) return;
    const int64_t remaining = RemainingAfter(target, bUseInTotalDamage, inTotalDamage);
    if (remaining - amount >= 1) return;
    LeaveHitPoints(target, amount, remaining, FloorToInt(buff->GetValue()), SkillPatternInfo::DIVERSITY);
    buff->UseStack(1);
}

// Comes last in Pass, so it acts only if the earlier floors still let the blow take everything.
// With 50 remaining, a blow of 60 becomes 49. The buff is not removed here.
void ActiveSkillSys::CalCureAfterBlockTargetHp1Less(Slot& target, int32_t& amount, bool bUseInTotalDamage,
                                                    int32_t inTotalDamage) {
    if (!target.buffDish.IsExistBuff_CURE_AFTER_BLOCK_TARGET_HP_1_LESS()) return;
    const int64_t remaining = RemainingAfter(target, bUseInTotalDamage, inTotalDamage);
    if (remaining - amount >= 1) return;
    amount = SaturatingCast(remaining - 1);
    target.ShowText(EffectText::BLOCK_TARGET_HP_1_LESS);
}

// Sets or releases the lock, depending on the flag. A null slot or a missing buff is passed over.
void ActiveSkillSys::TargetStackLockRelease(Slot* slot, int32_t pattern, bool lock) {
    if (BuffInstance* buff = slot ? slot->buffDish.GetBuff(pattern) : nullptr) buff->SetStackLock(lock);
}

}  // namespace gh
