#include "features/pets/QFPetUtil.h"

#include <algorithm>

#include "ui/LocalizedText.h"

namespace gh {

namespace {

template <class Value>
struct PetWord {
    Value value;
    std::string_view key;
    std::string_view valueKey = {};  // Of an option.
};

using PetAttribute = QFPetEnum::PET_ATTRIBUTE;
constexpr PetWord<PetAttribute> kAttributeWords[] = {
    {PetAttribute::FIRE, "Common_FireAttribute"}, {PetAttribute::WATER, "Common_WaterAttribute"},
    {PetAttribute::WOOD, "Common_WoodAttribute"}, {PetAttribute::LIGHT, "Common_LightAttribute"},
    {PetAttribute::DARK, "Common_DarkAttribute"}, {PetAttribute::ALL, "Common_AllAttribute"},
};

using PetClass = QFPetEnum::PET_CLASS;
constexpr PetWord<PetClass> kClassWords[] = {
    {PetClass::DEFENCE, "Pet_ClassDefence"},
    {PetClass::ATTACK, "Pet_ClassAttack"},
    {PetClass::SUPPORT, "Pet_ClassSupport"},
    {PetClass::DEFENCE_ATTACK, "Pet_ClassDefenceAttack"},
    {PetClass::DEFENCE_SUPPORT, "Pet_ClassDefenceSupport"},
    {PetClass::ATTACK_SUPPROT, "Pet_ClassAttackSupport"},
    {PetClass::ALL, "Pet_ClassAll"},
};

using PetOption = QFPetEnum::PET_OPTION_TYPE;
constexpr std::string_view kPlusValue = "Common_PlusValue", kRateValue = "Common_RateValue";
constexpr PetWord<PetOption> kOptionWords[] = {
    {PetOption::ATTACK_PLUS, "Common_AttackPoint", kPlusValue},
    {PetOption::DEFENCE_PLUS, "Common_DefencePoint", kPlusValue},
    {PetOption::HP_PLUS, "Common_HelathPoint", kPlusValue},
    {PetOption::SPEED_PLUS, "Common_AttackSpeed", kPlusValue},
    {PetOption::CRITICAL_RATE_RATE, "Common_CriticalRate", kRateValue},
    {PetOption::CRITICAL_DAMAGE_RATE, "Common_AddCiriticalRate", kRateValue},
    {PetOption::PENETRATE_RATE_RATE, "Common_IgnoreDefence", kRateValue},
    {PetOption::ACCURACY_RATE_RATE, "Common_HitRate", kRateValue},
    {PetOption::DODGE_RATE, "Common_EvasionRate", kRateValue},
    {PetOption::CRITICAL_DODGE_RATE, "Common_AvoidCritical", kRateValue},
    {PetOption::CRITICAL_DEFENCE_RATE, "Common_DecreaseCritical", kRateValue},
    {PetOption::REDUCE_ATTRIBUTE_RATE, "Common_ResistanceAttribute", kRateValue},
    {PetOption::HEAL_INCREASE_PLUS, "Common_IncreaseHeal", kPlusValue},
    {PetOption::INCREASE_ATTRIBUTE_RATE, "Common_IncreaseAttribute", kRateValue},
    {PetOption::WAVE_HEAL_PLUS, "Common_WaveHeal", kRateValue},
    {PetOption::FIRE_ATTACK_PLUS, "Common_FireAttack", kPlusValue},
    {PetOption::WATER_ATTACK_PLUS, "Common_WaterAttack", kPlusValue},
    {PetOption::WOOD_ATTACK_PLUS, "Common_WoodAttack", kPlusValue},
    {PetOption::LIGHT_ATTACK_PLUS, "Common_LightAttack", kPlusValue},
    {PetOption::DARK_ATTACK_PLUS, "Common_DarkAttack", kPlusValue},
    {PetOption::ATTACK_RATE, "Common_AttackPoint", kRateValue},
    {PetOption::DEFENCE_RATE, "Common_DefencePoint", kRateValue},
    {PetOption::HP_RATE, "Common_HelathPoint", kRateValue},
    {PetOption::SPEED_RATE, "Common_AttackSpeed", kRateValue},
    {PetOption::WAVE_HEAL_RATE, "Common_WaveHeal", kRateValue},
    {PetOption::PROPERTI_INCREASE_RATE, "Common_AttributeIntension", kRateValue},
    {PetOption::TURN_TO_HEAL_PLUS, "Common_HealingOverTurn", kPlusValue},
    {PetOption::PENETRATE_REDUCE_RATE, "Common_PenetrationResistance", kRateValue},
    {PetOption::COUNTER_ATTACK_RATE, "Common_CounterattackChance", kRateValue},
    {PetOption::DEBUFF_REDUCE_RATE, "Common_DebuffResistance", kRateValue},
};

template <class Value, size_t count>
std::string PetWordFor(const PetWord<Value> (&words)[count], Value value) {
    const auto word = std::ranges::find(words, value, &PetWord<Value>::value);
    return word == std::end(words) ? std::string() : LocalizedText::Get(word->key);
}

}  // namespace

std::string QFPetUtil::GetAttributeText(QFPetEnum::PET_ATTRIBUTE attribute) {
    return PetWordFor(kAttributeWords, attribute);
}

std::string QFPetUtil::GetClassText(QFPetEnum::PET_CLASS petClass) {
    return PetWordFor(kClassWords, petClass);
}

std::string QFPetUtil::GetOptionText(QFPetEnum::PET_OPTION_TYPE type, int32_t value, std::string_view hideText) {
    const auto word = std::ranges::find(kOptionWords, type, &PetWord<PetOption>::value);
    if (word == std::end(kOptionWords)) return {};
    return LocalizedText::Get(word->key) + " " +
           (hideText.empty() ? LocalizedText::Get(word->valueKey, value) : LocalizedText::Get(word->valueKey, hideText));
}

}  // namespace gh
