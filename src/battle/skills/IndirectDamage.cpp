/*
 * Works out damage that no direct hit deals: reflected damage, the blow of a unit that has already
 * fallen, and the choice of who shares a unit's damage. Each reflection computes its own amount
 * and ends in ApplyReflectDamage, which checks immunity, runs the damage guards and hands the
 * number over. AttackAfterDeath chains all three reflections before its own damage, and the first
 * of them may set the amount to 0 for those that follow.
 */
#include "battle/skills/DamageGuards.h"
#include "battle/skills/SkillUse.h"

namespace gh {
namespace {

// The rate is a fraction: at 0.25 an amount of 200 leaves 150. The result can be 0 or less, so
// callers raise it to at least 1.
int32_t AfterDamageReduction(const BattleSquadSlot& receiver, float amount) {
    return FloorToInt((1 - FinalStats(receiver).DAMAGE_REDUCE_RATE()) * amount);
}

// The lower bound of 1 comes last, so neither the reduction nor the arena step can bring the
// result down to nothing.
int32_t AfterReductionAndArenaCap(BattleSquadSlot& receiver, float amount) {
    int32_t left = AfterDamageReduction(receiver, amount);
    ActiveSkillSys::CalFinalDamagForArena(receiver, left);
    return std::max(left, 1);
}

}  // namespace

// --- Reflection

void ActiveSkillSys::ReflectDamageHPOverN(Slot& attacker, Slot& target, int32_t& amount, bool isNormalAttacked) {
    const BuffInstance* buff = target.buffDish.GetBuff(SkillPatternInfo::REFLECT_FINAL_DAMAGE_BY_OVER_HP);
    // The threshold is a percentage of the target's maximum: a value of 50 with MAX_HP 1000 lets
    // 499 through and reflects from 500 on.
    if (!buff || amount < FloorToInt(buff->GetValue() / 100 * static_cast<float>(UnitIn(target).MAX_HP()))) return;
    const int32_t reflected = std::max(AfterDamageReduction(attacker, static_cast<float>(amount)), 1);
    if (ApplyReflectDamage(target, attacker, reflected, isNormalAttacked))
        target.ShowText(EffectText::BLESS_ATKED_OVER_HP);
    // The target is spared the damage even when the attacker proved immune to the reflection.
    amount = 0;
}

void ActiveSkillSys::ReflectDamage(Slot& attacker, Slot& target, int32_t amount, bool isNormalAttacked) {
    // This rate is in percent, not a fraction like the reduction rate: 25 turns 200 into 50. The
    // attacker's own reduction is not applied here.
    const float rate = FinalStats(target).DAMAGE_REFLECT_RATE();
    if (rate <= 0) return;
    const int32_t reflected = std::max(FloorToInt(rate / 100 * static_cast<float>(amount)), 1);
    if (ApplyReflectDamage(target, attacker, reflected, isNormalAttacked))
        attacker.ShowText(EffectText::REFLECTION_DMG);
}

void ActiveSkillSys::ReflectDamageByAtk(Slot& attacker, Slot& target, bool isNormalAttacked) {
    const BuffInstance* buff = target.buffDish.GetBuff(SkillPatternInfo::REFLECT_BY_ATK);
    if (!buff) return;
    // Goes by the attacker's own ATK, whatever the blow dealt: a value of 50 against ATK 300 gives
    // 150 before reduction and arena cap.
    const float share = buff->GetValue() / 100 * static_cast<float>(FinalStats(attacker).ATK());
    const int32_t reflected = AfterReductionAndArenaCap(attacker, share);
    if (ApplyReflectDamage(target, attacker, reflected, isNormalAttacked))
        attacker.ShowText(EffectText::REFLECTION_DMG);
}

// Returns false when immunity stopped the damage, so that callers show their reflection text only
// for damage that was handed over.
bool ActiveSkillSys::ApplyReflectDamage(Slot& reflecting, Slot& receiving, int32_t amount, bool isNormalAttacked) {
    // Only the player's side can be immune.
    if (const auto hero = receiving.GetUnit(); hero && hero->CheckReflectImmuneByAwakendSkill()) {
        HandOver(receiving, HealingOf(0, false), nullptr);
        receiving.ShowText(EffectText::REFLECT_IMMUNE);
        return false;
    }
    DamageGuards::Pass(DamageGuards::Chain::Full, receiving, reflecting, amount);
    BattleDamageInfo number = HarmOf(amount);
    number.is_reflect_damage = true;
    number.is_prev_normal_attacked = isNormalAttacked;
    HandOver(receiving, number, &reflecting);
    return true;
}

// --- A last blow

void ActiveSkillSys::AttackAfterDeath(Slot& dead, Slot& target, int32_t amount) {
    amount = AfterReductionAndArenaCap(target, static_cast<float>(amount));
    // The dead unit stands as attacker, so the reflections go back to it. This one must run first,
    // because it takes the amount by reference and may clear it.
    ReflectDamageHPOverN(dead, target, amount, false);
    ReflectDamage(dead, target, amount, false);
    ReflectDamageByAtk(dead, target, false);
    ApplyDamageAfterDeath(dead, target, amount);
    target.PlayNumbers();  // No action would start them.
}

void ActiveSkillSys::ApplyDamageAfterDeath(Slot& dead, Slot& target, int32_t amount) {
    DamageGuards::Pass(DamageGuards::Chain::Full, target, dead, amount);
    HandOver(target, HarmOf(amount), &dead);
}

// --- Sharing

SlotList ActiveSkillSys::GetShareDamageTarget(Slot& target) {
    const auto& buffs = target.buffDish.buffs;
    // The first sharing buff in the dish decides; later ones are not looked at.
    const auto share = std::ranges::find_if(buffs, [](const auto& buff) { return IsSharePattern(PatternOf(*buff)); });
    SlotList sharers;
    if (share == buffs.end()) return sharers;
    if (PatternOf(**share) == SkillPatternInfo::REDUCE_FINAL_DAMAGE_AND_SHARE) {
        if (Slot* caster = (*share)->generatedBuffSlot) sharers.push_back(caster);
        return sharers;
    }
    // Under the other sharing patterns the living squad shares, without the target itself, so a
    // last survivor gets an empty list.
    sharers = SquadOf(target).Living();
    sharers.erase_if([&](const Slot* ally) { return ally == &target; });
    return sharers;
}

void ActiveSkillSys::RemoveShareDamageTarget(Slot& owner) {
    for (Slot* ally : SquadOf(owner).Living()) {
        // The sharers come as a list of their own, so removing the ally's buff inside the loop
        // does not disturb the iteration.
        for (const Slot* sharer : GetShareDamageTarget(*ally)) {
            if (sharer->unit_id == owner.unit_id) ally->buffDish.UnspellDamageShare();
        }
    }
}

}  // namespace gh
