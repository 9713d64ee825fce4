/*
 * Answers what a hero's awakened skills do in battle: which are in force, how far upgrades raise
 * them, and whether they ward off a buff or another effect. Skills are searched in
 * battleAwakenSkillList, while upgrades come from battleUniqueAwakenSkillList and jewelLegendList
 * and are tied to their skill by unique_number. CurrentApplyValue supplies the value as it stands
 * in battle, and CheckApplyPatternByProb decides by chance whether a pattern takes effect. Several
 * of the queries draw random numbers, so asking twice can give two answers, and a caller should
 * keep the first.
 */
#include <algorithm>

#include "battle/buffs/BuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/SlotStatusBar.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

// The row of an upgrade that is in force for that skill, or none.
const AwakenedSkill* AsUpgradeOf(const AwakenedSkill& skill, const AwakenedSkillInstance& held) {
    const AwakenedSkill& row = held.AwakenedSkillRSC();
    return row.unique_number == skill.unique_number && held.IsEnabled() ? &row : nullptr;
}

// Such an upgrade adds its value by chance, drawn when the value is asked for, instead of at all
// times.
bool UpgradeRolls(const AwakenedSkill& upgrade) {
    constexpr int32_t kAfterRoll = 2, kRandomCondition = 1;
    return upgrade.applyval_upgrade == kAfterRoll && upgrade.check_pattern == kRandomCondition;
}

bool UpgradeAddsItsValue(const AwakenedSkill& upgrade) {
    if (!UpgradeRolls(upgrade)) return upgrade.IsUpgradeApplyVal();
    // The percentage is scaled to the range of the draw, so a check value of 25 is compared as
    // 2500. The product is taken in 64 bits so that a large value cannot overflow.
    return Random::Int(0, 10'000) <= int64_t{upgrade.check_value_cypher} * 100;
}

// These two pairs are the ones in which an upgrade swaps the pattern itself. Other upgrades leave
// the pattern alone, whatever they do to the values.
bool UpgradeReplacesPattern(int32_t pattern, int32_t upgraded) {
    using enum SkillPatternInfo::PATTERN;
    return (pattern == DAMAGE_BLOCK_BY_HP_RATE &&
            upgraded == DAMAGE_BLOCK_BY_HP_RATE_FIRE_ATTRIBUTE_ADD_DAMAGE_BLOCK) ||
           (pattern == DODGE_RATE_UP && upgraded == DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP);
}

// Whether a skill with that pattern guards against the buff.
bool GuardsAgainst(int32_t skillPattern, const Buff& buff) {
    using enum SkillPatternInfo::PATTERN;
    using Kind = Pattern::PATTERN_TYPE;
    const int32_t ailment = buff.Pattern();
    const Pattern* row = BuffSys::GetPatternRSC(buff);
    // Without a pattern row no kind matches, so guards against a whole kind fail, while those that
    // name single ailments still work.
    const auto is = [row](Kind kind) { return row && row->PatternType() == kind; };
    switch (skillPattern) {
        case POISON_IMMUNE_BY_WAVE: return ailment == POISON;
        case IMMUNE_SLEEP_AND_CONFUSION_AND_STUN: return ailment == STUN || ailment == SLEEP || ailment == CONFUSION;
        case IMMUNE_BLEED_AND_BURN_AND_FROSTBITE: return ailment == BLEED || ailment == FROSTBITE || ailment == BURN;
        case GROGGY_IMMUNE:
        case GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL: return is(Kind::GROGGY);
        case GROGGY_AND_CONT_DNG_IMMUNE: return is(Kind::GROGGY) || is(Kind::CONT_DMG);
        case WEAKEN_IMMUNE: return is(Kind::WEAKEN);
        case CONT_DMG_IMMUNE: return is(Kind::CONT_DMG);
        case WHOLE_IMMUNE:
        case BLESSING_IMMUNE: return buff.BuffType() == Buff::BUFF_TYPE::DEBUFF;
        // The test against 0 keeps a skill without a pattern from passing as a guard.
        default: return skillPattern != 0 && skillPattern == PatternSys::ImmunePattern(ailment);
    }
}

// Goes through the skills in list order and stops at the first that fits. IsEnabled is tested
// before fits, because fits may draw a random number and a skill that is out of force must not get
// a roll.
const AwakenedSkill* FirstSkillInForce(const QFUnitInstance& hero, auto fits) {
    for (const auto& held : hero.battleAwakenSkillList) {
        if (held->IsEnabled() && fits(held->AwakenedSkillRSC())) return &held->AwakenedSkillRSC();
    }
    return nullptr;
}

void ShowRise(BattleSquadSlot& slot, SkillInvocationProtocal::InvocationType text) {
    if (slot.bar.bsuiInfo) slot.bar.bsuiInfo->AddEffectFont(text, "Buff_font_UP_Blue");
}

}  // namespace

// The list keeps ownership, so the pointer must not be deleted or held beyond the entry's life. An
// index out of range gives null, which the getters below turn into their own neutral answers.
AwakenedSkillInstance* QFUnitInstance::GetBattleAwakenedSkillInstance(int32_t index) const {
    return index >= 0 && index < BattleAwakenedSkillCount() ? battleAwakenSkillList[index].get() : nullptr;
}

const AwakenedSkill* QFUnitInstance::GetBattleAwakenedSkill(int32_t index) const {
    const AwakenedSkillInstance* held = GetBattleAwakenedSkillInstance(index);
    return held ? &held->AwakenedSkillRSC() : nullptr;
}

AwakenedSkillInstance::CREATE_TYPE QFUnitInstance::GetBattleAwakenedSkillCreateType(int32_t index) const {
    const AwakenedSkillInstance* held = GetBattleAwakenedSkillInstance(index);
    return held ? held->createType : AwakenedSkillInstance::CREATE_TYPE::NONE;
}

bool QFUnitInstance::GetBattleAwakenedSkillEnable(int32_t index) const {
    const AwakenedSkillInstance* held = GetBattleAwakenedSkillInstance(index);
    return held && held->IsEnabled();
}

// Not a plain query: each call counts one more use before it asks whether the limit is reached.
// Call it once per use.
bool QFUnitInstance::GetBattleAwakenedSkillLimitCount(int32_t index) {
    AwakenedSkillInstance* held = GetBattleAwakenedSkillInstance(index);
    if (!held) return false;
    ++held->limitCount;
    return held->IsLimitCount();
}

// The held instance carries a value of its own that may differ from the table's, so it goes first.
// A skill that is not in the list falls back to its row.
int32_t QFUnitInstance::CurrentApplyValue(const AwakenedSkill& skill) const {
    const auto held =
        std::ranges::find(battleAwakenSkillList, skill.awakened_skill_rsc_id, &AwakenedSkillInstance::rsc_id);
    return held != battleAwakenSkillList.end() ? (*held)->applyValue : skill.apply_value_cypher;
}

// This is the sum of the upgrades alone, without the skill's own check value, and 0 when none is
// in force.
float QFUnitInstance::GetBattleAwakenedSkillCheckValue(const AwakenedSkill& skill) const {
    float sum = 0;
    for (const auto& held : battleUniqueAwakenSkillList) {
        const AwakenedSkill* upgrade = AsUpgradeOf(skill, *held);
        if (upgrade && upgrade->IsUpgradeCheckVal()) sum += static_cast<float>(upgrade->check_value_cypher);
    }
    return sum;
}

// Upgrades that roll are drawn anew in each call, so the sum can change between calls with the
// same skill. HasUpgradeThatRolls tells whether that can happen.
float QFUnitInstance::GetBattleAwakenedSkillApplyValue(const AwakenedSkill& skill) const {
    float sum = 0;
    for (const auto& held : battleUniqueAwakenSkillList) {
        const AwakenedSkill* upgrade = AsUpgradeOf(skill, *held);
        if (upgrade && UpgradeAddsItsValue(*upgrade)) sum += static_cast<float>(CurrentApplyValue(*upgrade));
    }
    return sum;
}

// Looks at the rows alone, so an upgrade counts here even while it is not enabled.
bool QFUnitInstance::HasUpgradeThatRolls() const {
    return std::ranges::any_of(battleUniqueAwakenSkillList,
                               [](const auto& held) { return UpgradeRolls(held->AwakenedSkillRSC()); });
}

int32_t QFUnitInstance::GetBattleAwakenedSkillPattern(const AwakenedSkill& skill) const {
    for (const auto& held : battleUniqueAwakenSkillList) {
        const AwakenedSkill* upgrade = AsUpgradeOf(skill, *held);
        // The swap also needs equal current values: an upgrade at 20 replaces the pattern of a
        // skill at 20, but not that of one at 30. The first upgrade that fits decides.
        if (upgrade && UpgradeReplacesPattern(skill.apply_pattern, upgrade->apply_pattern) &&
            CurrentApplyValue(*upgrade) == CurrentApplyValue(skill)) {
            return upgrade->apply_pattern;
        }
    }
    return skill.apply_pattern;
}

// Returns the skill's pattern if the roll succeeds and 0 if it fails, so callers compare with 0.
// The chance is the check value for skills that upgrade it, otherwise the current apply value.
int32_t QFUnitInstance::CheckApplyPatternByProb(const AwakenedSkill& skill) const {
    int64_t chance = skill.IsUpgradeCheckVal() ? skill.check_value_cypher : CurrentApplyValue(skill);
    // A certain skill takes effect without a draw. This comes before the wave is multiplied in.
    if (chance == 100) return skill.apply_pattern;
    if (skill.apply_pattern == SkillPatternInfo::POISON_IMMUNE_BY_WAVE && Battle::Instance())
        chance *= Battle::Instance()->wave_num;
    return Random::Int(0, 100) < chance ? skill.apply_pattern : 0;
}

int32_t QFUnitInstance::CheckSpellImmuneByAwakenedSkill(const Buff& buff) const {
    const AwakenedSkill* guard = FirstSkillInForce(*this, [&](const AwakenedSkill& skill) {
        // The guard test comes first, so a roll is spent just on skills that could help. If one
        // fails its roll, the search goes on and a later skill gets its own.
        return GuardsAgainst(skill.apply_pattern, buff) && CheckApplyPatternByProb(skill) != 0;
    });
    return guard ? guard->apply_pattern : 0;
}

bool QFUnitInstance::CheckReflectImmuneByAwakendSkill() const {
    return FirstSkillInForce(*this, [this](const AwakenedSkill& skill) {
        return skill.apply_pattern == SkillPatternInfo::REFLECT_DAMAGE_IMMUNE && CheckApplyPatternByProb(skill) != 0;
    });
}

// Reports presence without a roll. Callers that need the chance as well go through
// IsHaveAwakenedSkillPattern.
const AwakenedSkill* QFUnitInstance::GetAwakenedSkillPattern(int32_t pattern) const {
    return FirstSkillInForce(*this, [pattern](const AwakenedSkill& skill) { return skill.apply_pattern == pattern; });
}

// Having the skill is enough unless it works with a check value, in which case it must also pass
// its roll. Just the first enabled skill with the pattern is tried, unlike in
// CheckSpellImmuneByAwakenedSkill.
bool QFUnitInstance::IsHaveAwakenedSkillPattern(int32_t pattern) const {
    const AwakenedSkill* skill = GetAwakenedSkillPattern(pattern);
    return skill && (!skill->IsUpgradeCheckVal() || CheckApplyPatternByProb(*skill) != 0);
}

bool QFUnitInstance::CheckUnspellBuffImmuneAwakenedSkill() const {
    // The second pattern is looked up, and perhaps rolled, when the first has not already given
    // immunity.
    return IsHaveAwakenedSkillPattern(SkillPatternInfo::UNSPELL_BUFF_IMMUNE) ||
           IsHaveAwakenedSkillPattern(SkillPatternInfo::DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE);
}

bool QFUnitInstance::CheckUnspellDeBuffImmuneAwakenedSkill() const {
    return IsHaveAwakenedSkillPattern(SkillPatternInfo::UNSPELL_DEBUFF_IMMUNE);
}

bool QFUnitInstance::CheckMiniumDamageAwakenedSkill() const {
    return IsHaveAwakenedSkillPattern(SkillPatternInfo::MINIMUM_DAMAGE_BY_ATTACKER_ATK);
}

// Besides returning the bonus it shows a text over the attacker, so call it once per attack. With
// a defence of 400 and a current value of 30 the bonus is 120.
float QFUnitInstance::GetAddATKWithTargetDEF(BattleSquadSlot& attacker, const BattleSquadSlot& target) const {
    using enum SkillInvocationProtocal::InvocationType;
    const AwakenedSkill* skill = GetAwakenedSkillPattern(SkillPatternInfo::ATK_UP_BY_TARGET_DEDENCE);
    const QFUnitInstance* defender = skill ? target.Unit() : nullptr;
    if (!defender) return 0;
    const auto defence = static_cast<float>(defender->ability.fEnvAbility.DEF());
    // The text is chosen by the row's apply_value, not by the current value that sets the bonus.
    // Values other than 30 and 50 raise the attack without a text.
    if (skill->apply_value == 30) ShowRise(attacker, DEFENCE_30_ADDTIVE_ATK);
    if (skill->apply_value == 50) ShowRise(attacker, DEFENCE_50_ADDTIVE_ATK);
    return defence * static_cast<float>(CurrentApplyValue(*skill)) / 100;
}

float QFUnitInstance::GetJewelLegendCheckValue(const AwakenedSkill& skill) const {
    float sum = 0;
    for (const AwakenedSkill* legend : jewelLegendList) {
        if (legend->unique_number == skill.unique_number && legend->IsUpgradeCheckVal())
            sum += static_cast<float>(legend->check_value_cypher);
    }
    return sum;
}

// Unlike the sum over awakened upgrades this one never rolls and asks nothing about being enabled.
// The list's entries are used unchecked, so none may be null.
float QFUnitInstance::GetJewelLegendApplyValue(const AwakenedSkill& skill) const {
    float sum = 0;
    for (const AwakenedSkill* legend : jewelLegendList) {
        if (legend->unique_number == skill.unique_number && legend->IsUpgradeApplyVal())
            sum += static_cast<float>(CurrentApplyValue(*legend));
    }
    return sum;
}

}  // namespace gh
