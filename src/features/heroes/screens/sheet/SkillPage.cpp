#include "features/heroes/screens/sheet/SkillPage.h"

#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "features/heroes/screens/sheet/JewelConditions.h"
#include "features/heroes/screens/sheet/SkillBox.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {

constexpr std::string_view kSkillName = "01Text_SkillName", kDescription = "02Text_SkillInfo",
                           kSkillTime = "03Text_Skilltime", kSkillRange = "RangeIcon", kJewelRow = "jewels";
constexpr std::string_view kTextRow = "Prefabs/ListItems/TextListItemContainer",
                           kSectionRow = "Prefabs/ListItems/TextListItemContainer_SkillSpecial";
constexpr float kDescriptionSize = 31;
constexpr Color kDescriptionColor{210 / 255.f, 210 / 255.f, 210 / 255.f, 1};
constexpr Color kCollectionHeadingColor{160 / 255.f, 126 / 255.f, 106 / 255.f, 1};
constexpr Color kEnhancementColor{170 / 255.f, 155 / 255.f, 145 / 255.f, 1};

TextListItemContainer& NewTextRow(const Template& model) {
    return model.Instantiate().Get<TextListItemContainer>("");
}

void AppendParagraph(ScrollList& list, const Template& model, std::string_view text, Color color) {
    TextListItemContainer& row = NewTextRow(model);
    row.Init(text, list.ViewableArea().x, kDescriptionSize);
    row.SetColor(color);
    list.Append(row);
}

void AppendDescription(ScrollList& list, std::string_view text) {
    const auto model = ContentsManager::Load<Template>(kTextRow);
    if (model && !text.empty()) AppendParagraph(list, *model, text, kDescriptionColor);
}

std::string EnhanceChanceText(const QFUnitInstance& hero, const ActiveSkill& skill) {
    const int32_t own = hero.GetEnhanceSkillRate(skill.active_skill_rsc_id, /*bAddEquip=*/false);
    const int32_t full = hero.GetEnhanceSkillRate(skill.active_skill_rsc_id, /*bAddEquip=*/true);
    return full == own ? LocalizedText::Get("Common_EnhanceSkill_Foreword", own)
                       : LocalizedText::Get("Common_EnhanceSkill_Foreword2", own, full - own);
}

bool CanEnhanceSkills(const QFUnitInstance& hero) {
    return hero.Purpose() == Unit::PurposeType::HERO_LEGEND || hero.Purpose() == Unit::PurposeType::HERO_GOD;
}

}  // namespace

void SkillPage::Bind(GameObject& box, const Layout& layout) {
    box_ = ObjectPart(box);
    layout_ = layout;
}

void SkillPage::Show(const ActiveSkill& skill, const QFUnitInstance& hero, HeroFrom from) const {
    Clear();
    box_.SetText(kSkillName, skill.field_name);
    box_.SetActive(kSkillTime, true);
    box_.SetTextById(kSkillTime, "Common_SkillCoolTime", skill.cooltime);
    SkillBox::ShowRange(box_.Get(kSkillRange), &skill);
    AppendDescription(Description(), skill.field_comment);
    ExplainEnhancement(skill, hero, from);
    JoinLayers();
}

void SkillPage::Show(const AwakenedSkill& skill, const QFUnitInstance& hero) const {
    Clear();
    box_.SetText(kSkillName, skill.field_name);
    AppendDescription(Description(), skill.field_comment);
    const int count = JewelConditions::Show(ObjectPart(box_.Get(kJewelRow)), hero, skill);
    box_.SetActive(kJewelRow, count > 0);
    box_.Get(kJewelRow).localPosition = layout_.jewels - Vector3{60 * static_cast<float>(count), 0, 0};
    JoinLayers();
}

void SkillPage::Clear() const {
    box_.SetText(kSkillName, "");
    box_.SetActive(kSkillTime, false);
    box_.SetActive(kJewelRow, false);
    SkillBox::ShowRange(box_.Get(kSkillRange), nullptr);
    Description().Clear(RemovedRow::Destroy);
    JewelConditions::Clear(ObjectPart(box_.Get(kJewelRow)));
}

void SkillPage::Release() const {
    if (!box_.RootObj()) return;
    Clear();
    JewelConditions::Release(ObjectPart(box_.Get(kJewelRow)));
}

ScrollList& SkillPage::Description() const {
    return box_.Get<ScrollList>(kDescription);
}

// The rows of the description are new.
void SkillPage::JoinLayers() const {
    Description().UpdateCamera();
}

void SkillPage::ExplainEnhancement(const ActiveSkill& skill, const QFUnitInstance& hero, HeroFrom from) const {
    const EnhancedActiveSkill* enhanced = EnhancedActiveSkillSys::RSC(skill.active_skill_rsc_id);
    if (!enhanced || (layout_.onlyEnhanceable && !CanEnhanceSkills(hero))) return;
    const auto section = ContentsManager::Load<Template>(kSectionRow),
               model = ContentsManager::Load<Template>(kTextRow);
    if (!section || !model) return;

    const bool isCollected = from == HeroFrom::Collection;
    ScrollList& list = Description();
    list.AppendNew(section.get());
    TextListItemContainer& heading = NewTextRow(*model);
    SpriteText& line = heading.txtText();
    line.multiline = false;
    line.maxWidth = list.ViewableArea().x;
    line.characterSize = kDescriptionSize;
    line.SetText(isCollected ? LocalizedText::Get("Common_EnhanceEffect") : EnhanceChanceText(hero, skill));
    if (isCollected) heading.SetColor(kCollectionHeadingColor);
    list.Append(heading);
    AppendParagraph(list, *model, enhanced->field_comment, kEnhancementColor);
}

}  // namespace gh
