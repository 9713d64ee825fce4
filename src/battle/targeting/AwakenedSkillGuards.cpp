// The awakened skills that are always on, and that the rules ask for when they need them.

#include <algorithm>
#include <span>

#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

std::span<const AwakenedSkillDish::Effect> SkillsInForce(const BattleSquadSlot& slot) {
    const QFUnitInstance* unit = slot.Unit();
    if (!unit) return {};
    return unit->battleAwakenSkillList;
}

bool IsAlwaysOn(const AwakenedSkill& skill, AwakenedSkillSys::ApplyCondition condition) {
    return AwakenedSkillSys::ApplyTiming{skill.check_timing} == AwakenedSkillSys::ApplyTiming::STATIC &&
           AwakenedSkillSys::ApplyCondition{skill.check_pattern} == condition;
}

// Whether it has such a skill without a condition, whose apply value passes the test.
bool HasGuard(const BattleSquadSlot& slot, int32_t pattern, auto&& valueFits) {
    return std::ranges::any_of(SkillsInForce(slot), [&](const auto& held) {
        const AwakenedSkill& skill = held->AwakenedSkillRSC();
        return skill.apply_pattern == pattern && IsAlwaysOn(skill, AwakenedSkillSys::ApplyCondition::NONE) &&
               held->IsEnabled() && valueFits(slot.Unit()->CurrentApplyValue(skill));
    });
}

}  // namespace

bool AwakenedSkillSys::CheckSkillCoolTimeUpImmune(BattleSquadSlot& slot) {
    const QFUnitInstance* unit = slot.Unit();
    const int rate = unit ? static_cast<int>(unit->ability.midEnvAbility.SKILL_COOLTIME_UP_IMMUNE_RATE()) : 0;
    if (rate < 1 || Random::Int(0, 100) >= rate) return false;

    slot.ShowText(BattleSquadSlot::InvocationType::SKILL_COOLTIME_UP_IMMUNE);
    if (const AwakenedSkill* skill =
            unit->GetAwakenedSkillPattern(SkillPatternInfo::SKILL_COOLTIME_UP_IMMUNE_AND_COOLTIME_DOWN)) {
        slot.ReduceSkillCooltimeAll(static_cast<float>(unit->CurrentApplyValue(*skill)));
        slot.ShowText(BattleSquadSlot::InvocationType::COOLTIME_REDUCE);
    }
    return true;
}

bool AwakenedSkillSys::CheckBlockDamage(BattleSquadSlot& slot) {
    return HasGuard(slot, SkillPatternInfo::BLOCK_DAMAGE,
                    [&](int32_t protector) { return slot.GetBattleSquad()->IsHaveUnit(protector); });
}

bool AwakenedSkillSys::CheckHPRateBlockDamage(BattleSquadSlot& slot) {
    return HasGuard(slot, SkillPatternInfo::ATTACKER_AND_TARGET_HP_RATE_OVER_BLOCK_DAMAGE,
                    [](int32_t) { return true; });
}

bool AwakenedSkillSys::CheckAllyStaticHPX(BattleSquadSlot& slot) {
    return HasGuard(slot, SkillPatternInfo::ALLY_OVER_2_HP_STATIC_X,
                    [&](int32_t needed) { return slot.GetBattleSquad()->GetAliveSlotCount() >= needed; });
}

// Each such skill rolls, even one that is switched off or comes after a success.
bool AwakenedSkillSys::CheckAllyAttackerStaticHPX(BattleSquadSlot& slot) {
    bool guards = false;
    for (const auto& held : SkillsInForce(slot)) {
        const AwakenedSkill& skill = held->AwakenedSkillRSC();
        if (!IsAlwaysOn(skill, ApplyCondition::RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER)) continue;
        const bool holds =
            CheckApplyCondition(&slot, nullptr, skill.check_pattern, skill.check_value, skill.check_value2, 0);
        guards |= holds && held->IsEnabled();
    }
    return guards;
}

}  // namespace gh
