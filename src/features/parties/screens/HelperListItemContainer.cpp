/*
 * Draws one lender in the list and tells a tap from a long press on it. Show fills the row and
 * disables it while the hero rests. OnButtonClicked records whether the finger is down, Update
 * measures how long, and OpenDetails fetches the hero's gear before opening the details. lender_
 * may be null between uses, so Update and the network callback test it.
 */
#include "features/parties/screens/HelperListItemContainer.h"

#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/social/User.h"
#include "features/social/requests/QFReqFriendUnitInfo.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "ui/rows/RecordView.h"

namespace gh {

int64_t HelperListItemContainer::RestSeconds(const User& lender) {
    // With last_help 1000 and a term of 600, 100 seconds remain at server time 1500; at 1600 the
    // result is 0 and the hero is free.
    return lender.last_help + GeneralData::GetGeneralData().frd_reuse_term - QFNetwork::EstimatedCurrentServerTime();
}

void HelperListItemContainer::Show(const std::shared_ptr<User>& lender) {
    lender_ = lender;
    // A row can be shown again for another lender, and a press begun on the former one must not
    // open the new one's details.
    isHeld_ = false;
    SetIcon();
    SetText("Text_UserID", lender_->username);
    SetText("Text_UserLevel", QFServerManager::IsChinaServerAndLanguage()
                                  ? LocalizedText::Get("Common_LevelForVorad", lender_->UserLevel())
                                  : Format("Lv.{0}", lender_->UserLevel()));
    const int64_t rest = RestSeconds(*lender_);
    SetActive("Frame_Disable", rest > 0);
    SetText("Frame_Disable/Text_CoolTime", rest > 0 ? Util::TimeStampToTimeString(rest) : "");
    Get<Button>("Frame").SetControlIsEnabled(rest <= 0);
    BindInput("Frame", &HelperListItemContainer::OnButtonClicked);
}

void HelperListItemContainer::SetIcon() {
    constexpr float kSize = 120;
    unitIcon = Get<UnitIcon>("HeroIcon");
    unitIcon->SetUnit(lender_->GetUnit());
    unitIcon->SetSize(kSize, kSize);
}

void HelperListItemContainer::OnButtonClicked(const POINTER_INFO& pointer) {
    // Moves are ignored, so a finger that drifts a little keeps its hold. Of the other events a
    // press starts the hold, and the rest end it.
    if (pointer.event == PointerEvent::MOVE || pointer.event == PointerEvent::NO_CHANGE) return;
    isHeld_ = pointer.event == PointerEvent::PRESS;
    m_pressTimer = 0;
    // A tap counts only while the surrounding list accepts input, so locking the list also locks
    // its rows.
    const auto* list = Object().GetComponentInParent<RecordView>();
    if (pointer.IsTap() && list && list->controlIsEnabled() && m_buttonClick) m_buttonClick(*lender_);
}

void HelperListItemContainer::Update() {
    constexpr float kLongSeconds = 0.3f;
    if (lender_ && !unitIcon->GetUnit() && lender_->representer.unit_id != 0) SetIcon();  // The hero has come late.
    // Once past the limit the timer stands still, so a press opens the details once: 0.29 plus a
    // frame of 0.02 gives 0.31 and opens them, and the next frame returns here.
    if (!isHeld_ || m_pressTimer > kLongSeconds) return;
    m_pressTimer += Time::DeltaTime();
    if (m_pressTimer > kLongSeconds) OpenDetails();
}

// The hero's gear must be fetched first; a finger that lifts meanwhile no longer wants to see it.
void HelperListItemContainer::OpenDetails() {
    const auto hero = lender_->GetUnit();
    if (!hero) return;
    QFNetwork::RequestPacket<QFReqFriendUnitInfo>(lender_->userid, hero->id)->SetCallback(*this, [this](QFNetResult&) {
        if (isHeld_ && lender_) UnitInfoDetailPopupState::OnOpen(lender_->GetUnit(), {});
    });
}

}  // namespace gh
