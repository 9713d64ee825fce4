#include "features/heroes/screens/SkillInfoTabPanel.h"

#include <algorithm>
#include <ranges>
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
#include "features/collection/screens/CollectionUIPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/sheet/SkillBox.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "ui/PopupPlacement.h"
#include "ui/QFSound.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {

constexpr SkillRows::Layout kTabSkills{"01Skill/SkillIcons", "02Skill/SkillIcons", 120, "Icon"};
constexpr std::string_view kSkillName = "InfoBox/01Text_SkillName", kSkillTime = "InfoBox/03Text_Skilltime",
                           kSkillRange = "InfoBox/RangeIcon", kSkillPreview = "InfoBox/SkillPreview",
                           kJewelRow = "InfoBox/jewels";
constexpr std::string_view kTextRow = "Prefabs/ListItems/TextListItemContainer",
                           kSectionRow = "Prefabs/ListItems/TextListItemContainer_SkillSpecial";
constexpr float kDescriptionSize = 31;
constexpr Color kDescriptionColor{210 / 255.f, 210 / 255.f, 210 / 255.f, 1};
constexpr Color kCollectionHeadingColor{160 / 255.f, 126 / 255.f, 106 / 255.f, 1};
constexpr Color kEnhancementColor{170 / 255.f, 155 / 255.f, 145 / 255.f, 1};
constexpr int kJewelPairs = 4;

// The jewel that a condition asks for, and the hero's that meets it.
struct JewelPair {
    ItemIcon &required, &owned;
};

JewelPair JewelPairOf(const ScreenPart& tab, int index) {
    return {tab.Get<ItemIcon>(Format("InfoBox/jewels/empty_jewel{0}", index + 1)),
            tab.Get<ItemIcon>(Format("InfoBox/jewels/jewel{0}", index + 1))};
}

// Takes it out of the list, from the last socket backwards. A rainbow jewel does not stand in for another shape here.
ItemIcon::Item GetJewelByShapeFromConditionJewelList(QFUnitInstance::JewelList& jewels, Jewel::JEWEL_SHAPE shape) {
    for (const QFJewelInstance*& jewel : jewels | std::views::reverse) {
        if (jewel && jewel->Shape() == shape)
            return std::const_pointer_cast<QFElementSO>(std::exchange(jewel, nullptr)->shared_from_this());
    }
    return nullptr;
}

void ShowJewel(ItemIcon& icon, const ItemIcon::Item& jewel, float size, bool withLevel) {
    if (!jewel) return;
    icon.SetItem(jewel);
    icon.MarkJewelLv(withLevel);
    icon.SetSize(size, size);
}

TextListItemContainer& NewTextRow(const Template& model) {
    return model.Instantiate().Get<TextListItemContainer>("");
}

void AppendParagraph(ScrollList& list, const Template& model, std::string_view text, Color color) {
    TextListItemContainer& row = NewTextRow(model);
    row.Init(text, list.ViewableArea().x, kDescriptionSize);
    row.SetColor(color);
    list.Append(row);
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

// --- Its life

void SkillInfoTabPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    internalInit();
}

void SkillInfoTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    internalInit();
}

void SkillInfoTabPanel::internalInit() {
    skills_.Bind(Object(), kTabSkills, [this](const SkillRows::Slot& slot, const POINTER_INFO& pointer) {
        if (pointer.IsTap()) Choose(slot);
    });
    BindTap(kSkillPreview, &SkillInfoTabPanel::OnSkillPreviewButton);
    HelpPopupState::SetHelpBtn(&Object(), "01Skill/HelpButton", HelpPopupState::MenuIndex::Skill_Info,
                               "01Skill/00Title/01Text");
}

void SkillInfoTabPanel::open() {
    AbstractTabPanel::open();
    update();
}

void SkillInfoTabPanel::update() {
    const auto hero = SelectedUnit();
    cardWatch_.CatchUp(hero.get());
    selectedNormalSkillIdx = selectedAwakenSkillIdx = -1;
    SetActive(kSkillPreview, true);
    ClearSkillInfo();
    hero ? skills_.Show(*hero) : skills_.Clear();
    SetActive("01Skill/01Title", skills_.Advanced().button->Object().ActiveSelf());
    if (!hero) return;

    if (const auto& first = skills_.Active().front(); first.icon->GetActiveSkill()) Choose(first);
    const auto& gift = skills_.Awakened().front();
    if (SkillRows::IsMaterialMonster(*hero) && gift.icon->GetAwakenedSkill()) Choose(gift);
}

void SkillInfoTabPanel::GameLoop() {
    if (cardWatch_.HasChanged(SelectedUnit().get())) update();
}

void SkillInfoTabPanel::destroy() {
    ClearSkillInfo();
    for (int index = 0; index < kJewelPairs; ++index) {
        const JewelPair pair = JewelPairOf(*this, index);
        pair.required.ReleaseObject();
        pair.owned.ReleaseObject();
    }
    skills_.Clear();
    AbstractTabPanel::destroy();
}

std::shared_ptr<QFUnitInstance> SkillInfoTabPanel::SelectedUnit() const {
    if (const auto* manageTab = dynamic_cast<HeroManageTabPanel*>(parentTabPanel.get()))
        return manageTab->SelectedUnit();
    return IsCollection() ? static_cast<CollectionUIPopupState*>(parentPopup)->SelectedUnit() : nullptr;
}

bool SkillInfoTabPanel::IsCollection() const {
    return !parentTabPanel && dynamic_cast<CollectionUIPopupState*>(parentPopup);
}

// --- Choosing a skill

void SkillInfoTabPanel::Choose(const SkillRows::Slot& slot) {
    using enum SkillRows::Row;
    const bool staysInRow = (slot.row == Active ? selectedNormalSkillIdx : selectedAwakenSkillIdx) >= 0;
    if (slot.row == Advanced || staysInRow) QFSound::PlaySE(kClick);
    if (slot.row != Advanced) {
        selectedNormalSkillIdx = slot.row == Active ? slot.index : -1;
        selectedAwakenSkillIdx = slot.row == Awakened ? slot.index : -1;
    }

    skills_.MarkOnly(slot);
    SetActive(kSkillPreview, slot.row == Active);
    ClearSkillInfo();
    if (const ActiveSkill* skill = slot.icon->GetActiveSkill()) SetNormalSkillInfo(*skill);
    if (const AwakenedSkill* skill = slot.icon->GetAwakenedSkill()) SetAwakenedSkillInfo(*skill);
    PopupPlacement::JoinPopupLayers(skillDescriptList().Object());
    skillDescriptList().UpdateCamera();
}

void SkillInfoTabPanel::OnSkillPreviewButton() {
    const auto hero = SelectedUnit();
    if (!hero || selectedNormalSkillIdx < 0) return;
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(*hero, selectedNormalSkillIdx + 1, hero->IsAdvanced());
}

// --- Explaining it

ScrollList& SkillInfoTabPanel::skillDescriptList() const {
    return Get<ScrollList>("InfoBox/02Text_SkillInfo");
}

void SkillInfoTabPanel::ClearSkillInfo() {
    SetText(kSkillName, "");
    SetActive(kSkillTime, false);
    SetActive(kJewelRow, false);
    SkillBox::ShowRange(Get(kSkillRange), nullptr);
    skillDescriptList().Clear(RemovedRow::Destroy);
    for (int index = 0; index < kJewelPairs; ++index) {
        const JewelPair pair = JewelPairOf(*this, index);
        pair.required.Clear();
        pair.owned.Clear();
    }
}

void SkillInfoTabPanel::SetNormalSkillInfo(const ActiveSkill& skill) {
    SetText(kSkillName, skill.field_name);
    SetActive(kSkillTime, true);
    SetTextById(kSkillTime, "Common_SkillCoolTime", skill.cooltime);
    SkillBox::ShowRange(Get(kSkillRange), &skill);
    SetSKillInfoText(skill.field_comment);
    SetSkillInfoTextEnhance(skill);
}

void SkillInfoTabPanel::SetAwakenedSkillInfo(const AwakenedSkill& skill) {
    SetText(kSkillName, skill.field_name);
    SetSKillInfoText(skill.field_comment);
    ShowJewelConditions(skill);
}

void SkillInfoTabPanel::SetSKillInfoText(std::string_view text) {
    const auto model = ContentsManager::Load<Template>(kTextRow);
    if (model && !text.empty()) AppendParagraph(skillDescriptList(), *model, text, kDescriptionColor);
}

void SkillInfoTabPanel::SetSkillInfoTextEnhance(const ActiveSkill& skill) {
    const auto hero = SelectedUnit();
    const EnhancedActiveSkill* enhanced = EnhancedActiveSkillSys::RSC(skill.active_skill_rsc_id);
    if (!hero || !CanEnhanceSkills(*hero) || !enhanced) return;
    const auto section = ContentsManager::Load<Template>(kSectionRow),
               model = ContentsManager::Load<Template>(kTextRow);
    if (!section || !model) return;

    ScrollList& list = skillDescriptList();
    list.AppendNew(section.get());
    TextListItemContainer& heading = NewTextRow(*model);
    SpriteText& line = heading.txtText();
    line.multiline = false;
    line.maxWidth = list.ViewableArea().x;
    line.characterSize = kDescriptionSize;
    line.SetText(IsCollection() ? LocalizedText::Get("Common_EnhanceEffect") : EnhanceChanceText(*hero, skill));
    if (IsCollection()) heading.SetColor(kCollectionHeadingColor);
    list.Append(heading);
    AppendParagraph(list, *model, enhanced->field_comment, kEnhancementColor);
}

void SkillInfoTabPanel::ShowJewelConditions(const AwakenedSkill& skill) {
    const auto hero = SelectedUnit();
    if (!hero) return;
    const auto piece = static_cast<QFUnitInstance::EQUIPMENT_TYPE>(skill.condition_equip);
    QFUnitInstance::JewelList owned = hero->GetJewelList_by_EquipType_and_ConditionLV(piece, skill.condition_lv);

    const int count = std::min(static_cast<int>(skill.awakeningJewelCondition.size()), kJewelPairs);
    for (int index = 0; index < count; ++index) {
        const Jewel::JEWEL_SHAPE shape = skill.awakeningJewelCondition[index].shape;
        const auto required = std::make_shared<QFJewelInstance>();
        required->Set_RSC_ID(static_cast<int32_t>(shape) * 100);
        required->powerup_lv = skill.condition_lv;

        const JewelPair pair = JewelPairOf(*this, index);
        ShowJewel(pair.required, required, 55, /*withLevel=*/true);
        ShowJewel(pair.owned, GetJewelByShapeFromConditionJewelList(owned, shape), 40,
                  /*withLevel=*/false);
    }
    SetActive(kJewelRow, count > 0);
    Get(kJewelRow).localPosition = {260 - 60 * static_cast<float>(count), -130, -5};
}

}  // namespace gh
