/*
 * Presents the outcome of an enhancement: the new rate of one skill, the gain, and the skill's
 * stronger form. OpenPopup drops results without a hero or a gain, so that Start can dereference
 * the hero. While the rate is not full and points are open, a button passes the same SkillGain on
 * to the popup that sells them.
 */
#include "features/growth/screens/SkillEnhanceDisplayPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "engine/animation/Animation.h"
#include "features/growth/SkillEnhancement.h"
#include "features/growth/screens/SkillEnhanceAddPopupState.h"

namespace gh {
namespace {
namespace enhanced {

const PopupClass<SkillEnhanceDisplayPopupState> registered("Popup_SkillSpecialDisplay");

constexpr float kIconSize = 150;

}  // namespace enhanced
}  // namespace

void SkillEnhanceDisplayPopupState::OpenPopup(const SkillGain& skill) {
    if (skill.hero && skill.gain > 0) Game::Push<SkillEnhanceDisplayPopupState>(skill);
}

void SkillEnhanceDisplayPopupState::Start() {
    const QFUnitInstance& hero = *given.hero;
    const ActiveSkill* skill = hero.GetRealActiveSkill(given.order, /*bSetCoolTime=*/true);
    // Either lookup can come back empty. The icon still gets the skill, and the texts fall back to
    // blanks.
    const auto* enhanced = skill ? EnhancedActiveSkillSys::RSC(skill->active_skill_rsc_id) : nullptr;
    const int32_t rate = hero.enhancedActiveSkill.GetValue(given.order);
    auto& icon = Get("01Icon").GetOrAddComponent<SkillIcon>();
    icon.SetSkill(skill, &hero);
    icon.SetSize(enhanced::kIconSize, enhanced::kIconSize);
    SetText("Text_SkillName", skill ? skill->field_name : "");
    // The hero already carries the new rate, so the old one is worked out. A rate of 35 with a
    // gain of 5 gives 35, 30 and 5.
    SetTextById("UpgradeNotice/Text_SkillUpgrade", "Common_Activation_Rate", rate, rate - given.gain, given.gain);
    SetText("Text_SkillInfo", enhanced ? enhanced->field_comment : "");

    const bool isFull = rate >= SkillEnhancement::kFull;
    SetActive("EF01", !isFull);
    SetActive("EF02", isFull);
    // At the full rate the button stays hidden even if open points are left.
    SetActive("BT_Revise", !isFull && given.open > 0);
    BindClick("BT_Revise", [this] { OnAddButton(); });
    auto& player = Get<Animation>("");
    player.Play("SkillSpecialDisplay_on");
    player.PlayQueued("SkillSpecialDisplay_Loop");
}

void SkillEnhanceDisplayPopupState::OnAddButton() const {
    Game::Push<SkillEnhanceAddPopupState>(given);
}

}  // namespace gh
