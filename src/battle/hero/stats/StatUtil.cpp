/*
 * Turns stat options into points and into texts for the screens. A percent option becomes points
 * by way of the hero's base value for that stat, always rounded down, while the texts come from a
 * table indexed by the option's number. Both rest on the order of STAT_OPTION_TYPE, so a change to
 * that enum must be matched here. Nothing is kept between calls.
 */
#include "battle/hero/stats/StatUtil.h"

#include <cmath>

#include "battle/hero/QFUnitInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using StatOption = StatUtil::STAT_OPTION_TYPE;

// Keys for LocalizedText, which puts the value into the text it finds.
constexpr std::string_view kInPoints = "Common_PlusValue", kInPercent = "Common_RateValue";

struct StatOptionTexts {
    std::string_view name, value;
};

// By option, from ATTACK_PLUS on.
constexpr StatOptionTexts kStatOptionTexts[] = {
    {"Common_AttackPoint", kInPoints},
    {"Common_DefencePoint", kInPoints},
    {"Common_HelathPoint", kInPoints},
    {"Common_AttackSpeed", kInPoints},
    {"Common_CriticalRate", kInPercent},
    {"Common_AddCiriticalRate", kInPercent},
    {"Common_IgnoreDefence", kInPercent},
    {"Common_HitRate", kInPercent},
    {"Common_EvasionRate", kInPercent},
    {"Common_AvoidCritical", kInPercent},
    {"Common_DecreaseCritical", kInPercent},
    {"Common_ResistanceAttribute", kInPercent},
    {"Common_IncreaseHeal", kInPoints},
    {"Common_IncreaseAttribute", kInPercent},
    {"Common_WaveHeal", kInPercent},
    {"Common_FireAttack", kInPoints},
    {"Common_WaterAttack", kInPoints},
    {"Common_WoodAttack", kInPoints},
    {"Common_LightAttack", kInPoints},
    {"Common_DarkAttack", kInPoints},
    {"Common_AttackPoint", kInPercent},
    {"Common_DefencePoint", kInPercent},
    {"Common_HelathPoint", kInPercent},
    {"Common_AttackSpeed", kInPercent},
    {"Common_WaveHeal", kInPercent},
    {"", kInPercent},
    {"", kInPercent},
    {"Common_AttributeIntension", kInPercent},
    {"Common_HealingOverTurn", kInPoints},
    {"Common_PenetrationResistance", kInPercent},
    {"Common_CounterattackChance", kInPercent},
    {"Common_DebuffResistance", kInPercent},
};
// Catches a missing or surplus row, but not two rows that have changed places.
static_assert(std::size(kStatOptionTexts) == static_cast<size_t>(StatOption::DEBUFF_REDUCE_RATE));

bool IsKnownOption(StatOption type) {
    return type > StatOption::NONE && type <= StatOption::DEBUFF_REDUCE_RATE;
}

StatOptionTexts TextsOf(StatOption type) {
    // NONE is 0 and has no row, so option 1 is at index 0. An unknown option gets no name and the
    // percent form.
    return IsKnownOption(type) ? kStatOptionTexts[static_cast<size_t>(type) - 1] : StatOptionTexts{"", kInPercent};
}

}  // namespace

float StatUtil::GetValue(const QFUnitInstance* unit, STAT_OPTION_TYPE type, int32_t value) {
    if (!IsKnownOption(type)) return 0;
    // Needs the percent options to be consecutive in the enum. Options outside this range, rates
    // such as critical among them, return their value unchanged.
    const bool isPercent = type >= StatOption::ATTACK_RATE && type <= StatOption::WAVE_HEAL_RATE;
    return isPercent ? GetPerValue(unit, type, static_cast<float>(value)) : static_cast<float>(value);
}

float StatUtil::GetPerValue(const QFUnitInstance* unit, STAT_OPTION_TYPE type, float value) {
    // Without a hero there is no base to take a percentage of, so the result is 0.
    return unit ? PercentOf(BaseValueOf(*unit, type), value) : 0;
}

StatUtil::STAT_OPTION_TYPE StatUtil::PercentOptionOf(STAT_OPTION_TYPE flat) {
    switch (flat) {
        case StatOption::ATTACK_PLUS: return StatOption::ATTACK_RATE;
        case StatOption::DEFENCE_PLUS: return StatOption::DEFENCE_RATE;
        case StatOption::HP_PLUS: return StatOption::HP_RATE;
        case StatOption::SPEED_PLUS: return StatOption::SPEED_RATE;
        case StatOption::WAVE_HEAL_PLUS: return StatOption::WAVE_HEAL_RATE;
        // Other options have no percent twin.
        default: return StatOption::NONE;
    }
}

int32_t StatUtil::BaseValueOf(const QFUnitInstance& unit, STAT_OPTION_TYPE percent) {
    // Reads the base tier, so points from percentages never feed into further percentages.
    const UnitAbility::Base& base = unit.ability.baseAbility;
    switch (percent) {
        case StatOption::ATTACK_RATE: return base.ATK();
        case StatOption::DEFENCE_RATE: return base.DEF();
        case StatOption::HP_RATE:
        // Healing between waves is a percentage of full hit points, so it shares their base.
        case StatOption::WAVE_HEAL_RATE: return base.FULL_HP();
        case StatOption::SPEED_RATE: return base.ATB_SPEED();
        default: return 0;
    }
}

float StatUtil::PercentOf(int32_t baseValue, float percent) {
    // 7.5 percent of 1250 is 93.75 and gives 93, while -7.5 percent gives -94. Multiplying before
    // dividing keeps whole percentages of moderate values exact until the division.
    return std::floor(percent * static_cast<float>(baseValue) / 100);
}

std::string StatUtil::GetOptionText(STAT_OPTION_TYPE type) {
    const std::string_view key = TextsOf(type).name;
    // An option without a name yields an empty text and no lookup.
    return key.empty() ? "" : LocalizedText::Get(key);
}

std::string StatUtil::GetOptionValueText(STAT_OPTION_TYPE type, int32_t value, std::string_view hideText) {
    // Only NONE gives an empty text; an unknown option is still shown as a percentage.
    if (type == StatOption::NONE) return "";
    const std::string_view key = TextsOf(type).value;
    // A given hideText takes the number's place within the same text, so the sign or unit around
    // it stays.
    return hideText.empty() ? LocalizedText::Get(key, value) : LocalizedText::Get(key, hideText);
}

}  // namespace gh
