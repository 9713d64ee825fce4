#include "platform/VanePRZAlertPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Application.h"
#include "engine/text/Format.h"
#include "net/QFServerManager.h"
#include "platform/VaneManager.h"

namespace gh {
namespace {

const PopupClass<VanePRZAlertPopupState> registered("Popup_VanePRZAlert");

constexpr float kSecondsPerBenefit = 3;

bool MustJoin() {
    return QFServerManager::IsChinaUser() && Game::RSC().general->guestuser_joinforce_china == 1;
}

std::string_view CancelKey() {
    if (MustJoin()) return "VanePRZAlertPopupState_GameQuit";
    return QFServerManager::IsChinaUser() ? "VanePRZAlertPopupState_TryNextTime" : "Common_Cancel";
}

}  // namespace

void VanePRZAlertPopupState::OpenPopup() {
    popupRootObject->SetActive(true);
    selectedButtonIdx = kBenefits - 1;
    initEffect();
    std::exchange(carousel_, {}).Stop();
    carousel_ = StartRoutine(updateLoop());
}

void VanePRZAlertPopupState::SetUIText() {
    SetTextById("03Button/Button_Cancel_Text", CancelKey());
}

void VanePRZAlertPopupState::Start() {
    BindTap("03Button/Button_Ok", &VanePRZAlertPopupState::OnLoginButton);
    BindTap("03Button/Button_Cancel", &VanePRZAlertPopupState::OnClosePopup);
    for (int benefit = 0; benefit < kBenefits; ++benefit) {
        middleButtons[benefit] = &Get(Format("02Middle/Button0{0}", benefit + 1));
        BindClick(Format("02Middle/Button0{0}/Button0{0}", benefit + 1), [this, benefit] { OnMiddleButton(benefit); });
    }
    titleText = &Get<SpriteText>("02Middle/01EventTitle_Text");
    infoText = &Get<SpriteText>("02Middle/01EventInfo_Text");
    titleText->SetText(LocalizedText::Get("VanePRZAlertPopupState_Reward04"));
    infoText->SetText(LocalizedText::Get("VanePRZAlertPopupState_RewardInviteFriend"));
}

void VanePRZAlertPopupState::initEffect() {
    titleText->SetText("");
    infoText->SetText("");
    for (int benefit = 0; benefit < kBenefits; ++benefit) Mark(benefit, false);
}

Routine VanePRZAlertPopupState::updateLoop() {
    for (;;) {
        ShowNextBenefit();
        co_await Seconds(kSecondsPerBenefit);
    }
}

void VanePRZAlertPopupState::ShowNextBenefit() {
    Mark(selectedButtonIdx, false);
    selectedButtonIdx = (selectedButtonIdx + 1) % kBenefits;
    Mark(selectedButtonIdx, true);
    titleText->SetText(LocalizedText::Get(Format("VanePRZAlertPopupStat_Benefit_{0}", selectedButtonIdx)));
    infoText->SetText(LocalizedText::Get(Format("VanePRZAlertPopupStat_VaneGuide_{0}", selectedButtonIdx)));
}

void VanePRZAlertPopupState::Mark(int benefit, bool marked) const {
    const GameObject& button = *middleButtons[benefit];
    for (const char* suffix : {"_Arrow", "_Select"}) {
        if (GameObject* mark = button.Find(button.name + suffix)) mark->SetActive(marked);
    }
}

// The carousel keeps its rhythm and goes on from the tapped benefit.
void VanePRZAlertPopupState::OnMiddleButton(int benefit) {
    initEffect();
    selectedButtonIdx = (benefit + kBenefits - 1) % kBenefits;
    ShowNextBenefit();
}

// In China the popup stays until a member account has been chosen.
void VanePRZAlertPopupState::OnLoginButton() {
    if (!QFServerManager::IsChinaUser()) Close();
    VaneManager::GuestAcquireUID();
}

void VanePRZAlertPopupState::OnClosePopup() {
    if (MustJoin()) return Application::Quit();
    Close();
}

}  // namespace gh
