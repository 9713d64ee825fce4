#include "features/heroes/screens/sheet/SkillReader.h"

#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "features/heroes/screens/sheet/JewelConditions.h"
#include "features/heroes/screens/sheet/SkillBox.h"
#include "ui/PopupPlacement.h"
#include "ui/QFSound.h"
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

void SkillReader::Bind(GameObject& root, const Layout& layout) {
    layout_ = layout;
    root_ = ObjectPart(root);
    box_ = ObjectPart(root.Get(layout.box));
    skills_.Bind(root, layout.rows, [this](const SkillRows::Slot& slot, const POINTER_INFO& pointer) {
        if (pointer.IsTap()) Choose(slot);
    });
    root_.BindTap(layout.preview, [this] { OnSkillPreviewButton(); });
}

void SkillReader::Show(std::shared_ptr<QFUnitInstance> hero, HeroFrom from) {
    hero_ = std::move(hero);
    from_ = from;
    selectedNormalSkillIdx = selectedAwakenSkillIdx = -1;
    root_.SetActive(layout_.preview, true);
    ClearBox();
    if (!hero_) return skills_.Clear();

    skills_.Show(*hero_);
    if (const auto& first = skills_.Active().front(); first.icon->GetActiveSkill()) Choose(first);
    const auto& gift = skills_.Awakened().front();
    if (SkillRows::IsMaterialMonster(*hero_) && gift.icon->GetAwakenedSkill()) Choose(gift);
}

void SkillReader::Release() {
    if (!box_.RootObj()) return;
    ClearBox();
    JewelConditions::Release(ObjectPart(box_.Get(kJewelRow)));
    skills_.Clear();
    hero_ = nullptr;
}

// --- Choosing a skill

void SkillReader::Choose(const SkillRows::Slot& slot) {
    using enum SkillRows::Row;
    const bool staysInRow = (slot.row == Active ? selectedNormalSkillIdx : selectedAwakenSkillIdx) >= 0;
    if (slot.row == Advanced || staysInRow) QFSound::PlaySE(ScreenPart::kClick);
    if (slot.row != Advanced) {
        selectedNormalSkillIdx = slot.row == Active ? slot.index : -1;
        selectedAwakenSkillIdx = slot.row == Awakened ? slot.index : -1;
    }

    skills_.MarkOnly(slot);
    root_.SetActive(layout_.preview, slot.row == Active);
    ClearBox();
    if (const ActiveSkill* skill = slot.icon->GetActiveSkill()) Explain(*skill);
    if (const AwakenedSkill* skill = slot.icon->GetAwakenedSkill()) Explain(*skill);
    PopupPlacement::JoinPopupLayers(Description().Object());
    Description().UpdateCamera();
}

void SkillReader::OnSkillPreviewButton() const {
    if (!hero_ || selectedNormalSkillIdx < 0) return;
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(*hero_, selectedNormalSkillIdx + 1, hero_->IsAdvanced());
}

// --- Explaining it

ScrollList& SkillReader::Description() const {
    return box_.Get<ScrollList>(kDescription);
}

void SkillReader::ClearBox() const {
    box_.SetText(kSkillName, "");
    box_.SetActive(kSkillTime, false);
    box_.SetActive(kJewelRow, false);
    SkillBox::ShowRange(box_.Get(kSkillRange), nullptr);
    Description().Clear(RemovedRow::Destroy);
    JewelConditions::Clear(ObjectPart(box_.Get(kJewelRow)));
}

void SkillReader::Explain(const ActiveSkill& skill) const {
    box_.SetText(kSkillName, skill.field_name);
    box_.SetActive(kSkillTime, true);
    box_.SetTextById(kSkillTime, "Common_SkillCoolTime", skill.cooltime);
    SkillBox::ShowRange(box_.Get(kSkillRange), &skill);
    AppendDescription(Description(), skill.field_comment);
    ExplainEnhancement(skill);
}

void SkillReader::Explain(const AwakenedSkill& skill) const {
    box_.SetText(kSkillName, skill.field_name);
    AppendDescription(Description(), skill.field_comment);
    ShowJewelConditions(skill);
}

void SkillReader::ExplainEnhancement(const ActiveSkill& skill) const {
    const EnhancedActiveSkill* enhanced = EnhancedActiveSkillSys::RSC(skill.active_skill_rsc_id);
    if (!enhanced || (layout_.onlyEnhanceable && !CanEnhanceSkills(*hero_))) return;
    const auto section = ContentsManager::Load<Template>(kSectionRow),
               model = ContentsManager::Load<Template>(kTextRow);
    if (!section || !model) return;

    const bool isCollected = from_ == HeroFrom::Collection;
    ScrollList& list = Description();
    list.AppendNew(section.get());
    TextListItemContainer& heading = NewTextRow(*model);
    SpriteText& line = heading.txtText();
    line.multiline = false;
    line.maxWidth = list.ViewableArea().x;
    line.characterSize = kDescriptionSize;
    line.SetText(isCollected ? LocalizedText::Get("Common_EnhanceEffect") : EnhanceChanceText(*hero_, skill));
    if (isCollected) heading.SetColor(kCollectionHeadingColor);
    list.Append(heading);
    AppendParagraph(list, *model, enhanced->field_comment, kEnhancementColor);
}

void SkillReader::ShowJewelConditions(const AwakenedSkill& skill) const {
    const int count = JewelConditions::Show(ObjectPart(box_.Get(kJewelRow)), *hero_, skill);
    box_.SetActive(kJewelRow, count > 0);
    box_.Get(kJewelRow).localPosition = layout_.jewels - Vector3{60 * static_cast<float>(count), 0, 0};
}

}  // namespace gh
