#include "features/heroes/screens/SkillInfoTabPanel.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Button.h"
#include "features/collection/screens/CollectionUIPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"

namespace gh {
namespace {

constexpr SkillReader::Layout kTabSkills{.rows = {"01Skill/SkillIcons", "02Skill/SkillIcons", 120, "Icon"},
                                         .box = "InfoBox",
                                         .preview = "InfoBox/SkillPreview",
                                         .page = {.jewels = {260, -130, -5}, .onlyEnhanceable = true}};

}  // namespace

void SkillInfoTabPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    internalInit();
}

void SkillInfoTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    internalInit();
}

void SkillInfoTabPanel::internalInit() {
    skills_.Bind(Object(), kTabSkills);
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
    skills_.Show(hero, IsCollection() ? SkillReader::HeroFrom::Collection : SkillReader::HeroFrom::Player);
    SetActive("01Skill/01Title", skills_.Rows().Advanced().button->Object().ActiveSelf());
}

void SkillInfoTabPanel::GameLoop() {
    if (cardWatch_.HasChanged(SelectedUnit().get())) update();
}

void SkillInfoTabPanel::destroy() {
    skills_.Release();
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

}  // namespace gh
