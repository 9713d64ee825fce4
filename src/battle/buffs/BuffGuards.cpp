/*
 * Runs the damage of a tick or a blow through a fixed chain of protections, each working on the
 * amount that the one before it left. Both chains share the floors that keep the holder some hit
 * points; only the blow also meets the blessings. The order of the calls is part of the result.
 */
#include "battle/buffs/BuffGuards.h"

#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/SkillPatternInfo.h"

namespace gh::BuffGuards {
namespace {

// The buffs that leave their holder some hit points.
void KeepFloors(BattleSquadSlot& holder, int32_t& amount, Diversity diversity) {
    ActiveSkillSys::CalHpNLess(holder, amount);
    ActiveSkillSys::CalOnceStaticHpX(holder, amount);
    // The stack is released before the diversity floor is worked out, so that the floor can find
    // it free.
    if (diversity == Diversity::Unlocked) {
        ActiveSkillSys::TargetStackLockRelease(&holder, SkillPatternInfo::DIVERSITY, false);
    }
    ActiveSkillSys::CalStaticHpXByDiversity(holder, amount);
}

}  // namespace

int32_t AgainstTick(BattleSquadSlot& holder, int32_t amount, From first) {
    // The comparisons use the order of the enumerators. Starting at ArenaCap skips the reduction
    // but keeps the cap; starting at Block skips both.
    if (first <= From::Defence) ActiveSkillSys::CalDotReductionRate(holder, amount);
    if (first <= From::ArenaCap) ActiveSkillSys::CalFinalDamagForArena(holder, amount);
    ActiveSkillSys::CalBlockDamage(holder, amount);
    KeepFloors(holder, amount, Diversity::AsItIs);
    ActiveSkillSys::CalCureAfterBlockTargetHp1Less(holder, amount);
    // A protection may push the amount below zero; -5 is answered as 0, so damage never turns into
    // healing.
    return std::max(amount, 0);
}

int32_t AgainstBlow(BattleSquadSlot& holder, int32_t amount, Diversity diversity) {
    ActiveSkillSys::CalFinalDamagForArena(holder, amount);
    ActiveSkillSys::CalBlockDamage(holder, amount);
    ActiveSkillSys::CalBlessBuff(holder, amount);
    ActiveSkillSys::CalCureBlessBuff(holder, amount);
    ActiveSkillSys::CalBlessShieldBuff(holder, amount);
    KeepFloors(holder, amount, diversity);
    // These come after the floors and thus see the amount that the floors have already limited.
    ActiveSkillSys::CalDieAfterBlessing(holder, amount);
    ActiveSkillSys::CalCureAfterBlessing(holder, amount);
    ActiveSkillSys::CalCureAfterBlockTargetHp1Less(holder, amount);
    return std::max(amount, 0);
}

}  // namespace gh::BuffGuards
