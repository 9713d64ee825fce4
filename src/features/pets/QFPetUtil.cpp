/*
 * Turns the enum values of pet options into words for the screen. Attributes and classes are
 * matched against small tables of text keys, and the key found is then localized; option names and
 * values come from StatUtil. The tables hold keys, not finished texts, so the language is settled
 * at each call.
 */
#include "features/pets/QFPetUtil.h"

#include <algorithm>

#include "ui/LocalizedText.h"

namespace gh {

namespace {

template <class Value>
struct PetWord {
    Value value;
    std::string_view key;
};

using PetAttribute = QFPetEnum::PET_ATTRIBUTE;
// A new attribute needs a row here, or its text stays empty.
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

// The length is deduced from the array, so one search serves both tables and rows can be added
// freely. For a value without a row, LocalizedText isn't asked at all.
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
    const std::string name = StatUtil::GetOptionText(type);
    // Without a name the value is dropped too, so that no bare number is shown.
    return name.empty() ? name : name + " " + StatUtil::GetOptionValueText(type, value, hideText);
}

}  // namespace gh
