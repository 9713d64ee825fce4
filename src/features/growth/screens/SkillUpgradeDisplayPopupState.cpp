/*
 * Shows the skill form that a hero has after awakening or after taking that back. No flag says
 * which of the two happened: the hero already has its new state, and IsAdvanced selects both the
 * headline and the form. The animation starts once the contents are filled in.
 */
#include "features/growth/screens/SkillUpgradeDisplayPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "features/growth/SkillForm.h"

namespace gh {
namespace {
namespace upgraded {

const PopupClass<SkillUpgradeDisplayPopupState> registered("Popup_SkillUpgradeDisplay");

constexpr float kIconSize = 150;

}  // namespace upgraded
}  // namespace

void SkillUpgradeDisplayPopupState::Start() {
    const QFUnitInstance& hero = *given.hero;
    const SkillForm form = SkillForm::Of(hero, hero.IsAdvanced());
    SetTextById("Text_UpgradeSuccess", hero.IsAdvanced() ? "SkillUpgradeDisplayPopupState_SkillAwakenSuccess"
                                                         : "SkillUpgradeDisplayPopupState_SkillAwakenCancelSuccess");
    SetText("Text_SkillName", form.Name());
    SetText("Text_SkillInfo", form.Comment());
    form.ShowOn(Get("01Icon").GetOrAddComponent<SkillIcon>(), hero, upgraded::kIconSize);
    ShowEnhancement();
    Present("", "SkillUpgradeDisplay_on", "SkillUpgradeDisplay_Loop");
}

void SkillUpgradeDisplayPopupState::ShowEnhancement() const {
    // A form without an active skill leaves this null, and the notice about the stronger form is
    // then hidden.
    const ActiveSkill* skill = SkillForm::Of(*given.hero, given.hero->IsAdvanced()).active;
    const auto* enhanced = skill ? EnhancedActiveSkillSys::RSC(skill->active_skill_rsc_id) : nullptr;
    SetActive("UpgradeNotice", enhanced != nullptr);
    if (!enhanced) return;
    // The skill cannot be null here, since the row was found through it. The rate is asked for
    // with equipment counted in.
    const int32_t rate = given.hero->GetEnhanceSkillRate(skill->active_skill_rsc_id, /*bAddEquip=*/true);
    SetText("UpgradeNotice/Text_SkillUpgrade",
            LocalizedText::Get("Common_EnhanceSkill_Foreword", rate) + "\n[#aa9b91]" + enhanced->field_comment);
}

}  // namespace gh
