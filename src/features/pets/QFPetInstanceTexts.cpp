/*
 * Builds the texts and colours that describe a pet. Numbers come from the pet's own getters, words
 * from LocalizedText and QFPetUtil, and nothing is stored, so each call reflects the present level
 * and row. Both lists of relation skills run through ListRelationSkills(), which calls back into
 * the pet for the text of each level.
 */
#include <optional>

#include "core/UtilColor.h"
#include "data/schema/SkillRows.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetUtil.h"
#include "net/QFServerManager.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

constexpr Color highColor = Color::FromBytes(140, 220, 25);
constexpr Color rareColor = Color::FromBytes(130, 165, 255);
constexpr Color legendColor = Color::FromBytes(237, 124, 27);
constexpr Color godColor = Color::FromBytes(221, 124, 255);
constexpr Color normalColor = Color::FromBytes(186, 184, 173);
constexpr Color highlightColor = Color::FromBytes(239, 232, 32);

// No colour for other rarities, rather than a default one, because the callers differ: ColorName()
// then leaves out the tag, and PetColor() takes white.
std::optional<Color> ColorOfRarity(QFPetEnum::PET_RARITY rarity) {
    using enum QFPetEnum::PET_RARITY;
    switch (rarity) {
        case HIGH: return highColor;
        case RARE: return rareColor;
        case LEGEND: return legendColor;
        case GOD: return godColor;
        default: return std::nullopt;
    }
}

// One paragraph for each level. They are coloured only when one of them is to stand out.
std::string ListRelationSkills(const QFPetInstance& pet, std::optional<int32_t> highlighted) {
    // Needed because PetRelationSkillMax() answers 1 for an empty list: a pet without a row would
    // otherwise get a heading for level 1 with no text behind it.
    if (!pet.RSC()) return {};
    std::string text;
    for (int32_t lv = 1; lv <= pet.PetRelationSkillMax(); ++lv) {
        if (lv > 1) text += "\n\n";
        // A tag opens each paragraph, so the highlight doesn't run on into the next one. A
        // highlighted level of 0 matches none, and all paragraphs get the normal colour.
        if (highlighted) text += Util::GetColorTag(lv == highlighted ? highlightColor : normalColor);
        text += QFPetInstance::GetSkillLvText(lv) + ": " + pet.RelationSkillBuffTextBySkillLevel(lv);
    }
    return text;
}

}  // namespace

std::string QFPetInstance::ColorName() const {
    const auto color = ColorOfRarity(Rarity());
    return color ? Util::GetColorTag(*color) + Name() : Name();
}

Color QFPetInstance::PetColor() const {
    return ColorOfRarity(Rarity()).value_or(Color::White());
}

std::string QFPetInstance::LvText() const {
    if (QFServerManager::IsChinaServerAndLanguage()) return LocalizedText::Get("Common_LevelForVorad", LV());
    return Format("Lv.{0}", m_lv);
}

std::string QFPetInstance::ExpText() const {
    // A full pet shows a fixed text; others show both numbers, such as "30/120".
    return IsMax() ? LocalizedText::Get("Common_MaxExp") : Format("{0}/{1}", Exp, MaxExp());
}

std::string QFPetInstance::AttributeText() const {
    return QFPetUtil::GetAttributeText(TargetAttribute());
}

std::string QFPetInstance::ClassText() const {
    return QFPetUtil::GetClassText(TargetClass());
}

std::string QFPetInstance::AllSkillBuffTitleText() const {
    return LocalizedText::Get("PetManageItem_PetAllSkillAttribute", AttributeText() + " " + ClassText());
}

std::string QFPetInstance::AllSkillBuffText() const {
    return QFPetUtil::GetOptionText(TargetOptionType(), TargetOptionValue());
}

std::string QFPetInstance::PartySkillBuffText() const {
    return QFPetUtil::GetOptionText(PartyOptionType(), PartyOptionValue());
}

std::string QFPetInstance::PartySkillBuffHideText() const {
    // The real value is still passed, but the hide text takes its place.
    return QFPetUtil::GetOptionText(PartyOptionType(), PartyOptionValue(), "??");
}

std::string QFPetInstance::GetPartySkillBuffTitle(bool isLvActive) const {
    const std::string title = LocalizedText::Get("Common_PetPartyBuff");
    // The level is named only for an active buff, matching GetPartySkillBuffText(), which hides
    // the value of an inactive one.
    return isLvActive ? title + " " + LvText() : title;
}

std::string QFPetInstance::GetPartySkillBuffText(bool isLvActive) const {
    return isLvActive ? PartySkillBuffText() : PartySkillBuffHideText();
}

std::string QFPetInstance::GetSkillLvText(int32_t lv) {
    return LocalizedText::Get("Common_RelationLvText", std::to_string(lv));
}

std::string QFPetInstance::RelationSkillBuffTextBySkillLevel(int32_t lv) const {
    // The limit is the number of used skills, not the length of the list, so the unused places at
    // its end are never looked up. Levels outside the range give an empty text.
    const AwakenedSkill* skill = lv >= 1 && lv <= PetRelationSkillMax() ? GetPetRelationSkillBySkillLevel(lv) : nullptr;
    return skill ? skill->field_comment : std::string();
}

std::string QFPetInstance::RelationSkillAllText() const {
    return ListRelationSkills(*this, std::nullopt);
}

std::string QFPetInstance::RelationSkillAllTextHighlight(int32_t lv) const {
    // Unlike the plain list, this one is coloured whatever the level, even when no paragraph
    // matches it.
    return ListRelationSkills(*this, lv);
}

}  // namespace gh
