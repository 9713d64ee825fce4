/*
 * Shows the hero of a chat line with skills and base stats, and leads to the grades for that kind
 * of hero. InitPopup fills the hero popup, and OnReview passes the hero's rsc_id to the grade
 * popup, whose sheet asks for the grades.
 */
#include "features/chat/screens/UnitInfoChatPopup.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/scene/ComponentKind.h"
#include "features/chat/QFChatUI.h"
#include "features/reviews/screens/UnitGradeSheet.h"

namespace gh {
namespace {

const TemplateComponent<UnitInfoChatPopup> registeredHero("UnitInfoChatPopup");
const TemplateComponent<UnitGradeChatPopup> registeredGrades("UnitGradeChatPopup");

}  // namespace

void UnitInfoChatPopup::InitPopup() {
    account_.ShowHero(*this, thing_);
    account_.ShowSkills(*this, thing_, /*isAllOpen=*/true);
    const UnitAbility::Base& stats = thing_->ability.baseAbility;
    SetText("Popup/02Text/01Att_Num", std::to_string(stats.ATK()));
    SetText("Popup/02Text/02Def_Num", std::to_string(stats.DEF()));
    SetText("Popup/02Text/03HP_Num", std::to_string(stats.FULL_HP()));
    SetActive("Popup/Review_Button", thing_->CanSimpleReview());
    BindClick("Popup/Review_Button", &UnitInfoChatPopup::OnReview);
}

void UnitInfoChatPopup::OnReview() {
    if (auto* grades = QFChatUI::Instance()->SubPopup<UnitGradeChatPopup>()) grades->OnOpen(thing_->rsc_id);
}

void UnitInfoChatPopup::OnClose() {
    // The box is hidden on closing because the same object is opened again for the next hero, and
    // would otherwise come back with the skill of this one.
    SetActive("Popup/SkillInfoBox", false);
    ThingChatPopup::OnClose();
}

void UnitGradeChatPopup::OnOpen(int32_t rscId) {
    Open();
    auto& grades = Get<UnitGradeSheet>("Popup/Grades");
    grades.leadsToBest = false;
    grades.Ask(rscId);
    // This comes last so that it also reaches the parts that the sheet has made by now.
    JoinLayer();
}

}  // namespace gh
