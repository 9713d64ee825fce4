#include "battle/buffs/PatternSys.h"

#include <utility>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/GhRSC.h"

namespace gh {
namespace {

// A condition may read the very stat that is being summed. Within it, the skills that have conditions are left out.
class ConditionCheck {
public:
    static bool Holds(const AwakenedSkill& skill, const QFUnitInstance& unit) {
        if (isRunning) return false;
        BattleSquadSlot* slot = PatternSys::GetSlot(unit);
        if (!slot) return false;
        const ConditionCheck check;
        return AwakenedSkillSys::CheckApplyCondition(slot, nullptr, skill.check_pattern, skill.check_value,
                                                     skill.check_value2, 0);
    }

private:
    ConditionCheck() { isRunning = true; }
    ~ConditionCheck() { isRunning = false; }

    static inline bool isRunning = false;
};

PatternSys::Entry WithUpgrades(const AwakenedSkill& skill, float value, const QFUnitInstance* unit) {
    if (!unit || unit->battleUniqueAwakenSkillList.empty()) return {skill.apply_pattern, value};
    return {unit->GetBattleAwakenedSkillPattern(skill), value + unit->GetBattleAwakenedSkillApplyValue(skill)};
}

PatternSys::Entry SkillEntry(const AwakenedSkillInstance& held, AwakenedSkillSys::ApplyTiming timing,
                             const QFUnitInstance& unit) {
    const AwakenedSkill& skill = held.AwakenedSkillRSC();
    if (skill.check_timing != static_cast<int32_t>(timing) || !held.IsEnabled()) return {};
    if (timing == AwakenedSkillSys::ApplyTiming::CAL_BASE_STAT && !ConditionCheck::Holds(skill, unit)) return {};
    return WithUpgrades(skill, static_cast<float>(skill.apply_value), &unit);
}

PatternSys::Entry EffectEntry(const AwakenedSkillInstance& effect, const QFUnitInstance* unit) {
    if (!effect.IsEnabled()) return {};
    const AwakenedSkill& skill = effect.AwakenedSkillRSC();
    const float stacks = effect.valueType == AwakenedSkillInstance::VALUE_TYPE::ACC ? effect.accValue : 1;
    return WithUpgrades(skill, static_cast<float>(skill.apply_value) * stacks, unit);
}

PatternSys::Entry BuffEntry(const BuffInstance& buff) {
    const int32_t stacks = buff.buffStack.IsStackBuff() ? buff.buffStack.StackCount() : 1;
    return {buff.Row().Pattern(), buff.GetValue() * static_cast<float>(stacks)};
}

const PatternSum::Term* TermFor(const PatternSum& sum, int32_t pattern) {
    for (const PatternSum::Term& term : sum.terms) {
        if (term.pattern == pattern) return &term;
    }
    return nullptr;
}

}  // namespace

const Pattern* PatternSys::GetRSC(int32_t rscId) {
    return Game::RSC().pattern->dic.Find(rscId);
}

int32_t PatternSys::ImmunePattern(int32_t pattern) {
    using enum SkillPatternInfo::PATTERN;
    static constexpr std::pair<int32_t, int32_t> kImmunities[] = {
        {STUN, STUN_IMMUNE},   {CONFUSION, CONFUSION_IMMUNE}, {SKILL_SEALED, SKILL_SEALED_IMMUNE},
        {SLEEP, SLEEP_IMMUNE}, {BLEED, BLEED_IMMUNE},         {POISON, POISON_IMMUNE},
        {BURN, BURN_IMMUNE},   {FROSTBITE, FROSTBITE_IMMUNE},
    };
    for (const auto& [ailment, immunity] : kImmunities) {
        if (ailment == pattern) return immunity;
    }
    return 0;
}

int32_t PatternSys::GetPatternCount(CALL_TYPE type, const QFUnitInstance* unit, Buffs buffs, Effects effects) {
    if (type == CALL_TYPE::BUFF) return static_cast<int32_t>(buffs.size());
    if (type == CALL_TYPE::AWAKENED_DISH) return static_cast<int32_t>(effects.size());
    return unit ? unit->BattleAwakenedSkillCount() : 0;
}

PatternSys::Entry PatternSys::GetPatternValue(int32_t index, CALL_TYPE type, const QFUnitInstance* unit, Buffs buffs,
                                              Effects effects) {
    using Timing = AwakenedSkillSys::ApplyTiming;
    if (index < 0 || index >= GetPatternCount(type, unit, buffs, effects)) return {};
    switch (type) {
        case CALL_TYPE::AWAKENED_BASE: return SkillEntry(*unit->battleAwakenSkillList[index], Timing::STATIC, *unit);
        case CALL_TYPE::AWAKENED_CAL:
            return SkillEntry(*unit->battleAwakenSkillList[index], Timing::CAL_BASE_STAT, *unit);
        case CALL_TYPE::AWAKENED_DISH: return EffectEntry(*effects[index], unit);
        case CALL_TYPE::BUFF: return BuffEntry(*buffs[index]);
    }
    return {};
}

BattleSquadSlot* PatternSys::GetSlot(const QFUnitInstance& unit) {
    const Battle* battle = Battle::Instance();
    return battle ? battle->queries.GetSlotOfUnit(&unit) : nullptr;
}

float PatternSum::operator()(PatternSys::CALL_TYPE type, const QFUnitInstance* unit, PatternSys::Buffs buffs,
                             PatternSys::Effects effects, const BattleSquadSlot* slot) const {
    // Most of a hero's skills are about other stats. They need not be worked out, unless that would draw a number.
    const bool skipsOthers = type == PatternSys::CALL_TYPE::AWAKENED_BASE && unit && !unit->HasUpgradeThatRolls();
    float sum = 0;
    const int32_t count = PatternSys::GetPatternCount(type, unit, buffs, effects);
    for (int32_t index = 0; index < count; ++index) {
        // An upgrade changes a pattern only into another of the same stat.
        if (skipsOthers && !TermFor(*this, unit->battleAwakenSkillList[index]->AwakenedSkillRSC().apply_pattern))
            continue;
        const auto [pattern, value] = PatternSys::GetPatternValue(index, type, unit, buffs, effects);
        const BuffInstance* buff = type == PatternSys::CALL_TYPE::BUFF ? buffs[index].get() : nullptr;
        if (const Term* term = TermFor(*this, pattern)) sum += term->of({value, unit, buff, slot});
    }
    return sum;
}

}  // namespace gh
