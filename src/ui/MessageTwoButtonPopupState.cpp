#include "ui/MessageTwoButtonPopupState.h"

#include <utility>

#include "app/Game.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const PopupClass<MessageTwoButtonPopupState> registered;

}  // namespace

void MessageTwoButtonPopupState::OpenPopup(Question question) {
    auto& popup = Game::Popup<MessageTwoButtonPopupState>();
    popup.Close();
    popup.question_ = std::move(question);
    // The popup below may have answered the closing with a question of its own, whose words must not stay.
    popup.IsOpen() ? popup.SetUIText() : Game::PushSubGameState(kId);
}

void MessageTwoButtonPopupState::SetUIText() {
    SetText("Popup/Text_Title", question_.title);
    SetText("Popup/Text_Notice", question_.inDynamicFont ? "" : question_.text);
    Get<UIDynamicLabel>("Popup/DynamicText_Notice").SetText(question_.inDynamicFont ? question_.text : "");
    SetText("Popup/Cancel_Button/Text_NO", question_.cancelLabel);
    SetText("Popup/Confirm_Button/Text_YES", question_.confirmLabel);
}

void MessageTwoButtonPopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    BindTap("Popup/Cancel_Button", &MessageTwoButtonPopupState::OnCancel);
    BindTap("Popup/Confirm_Button", &MessageTwoButtonPopupState::OnConfirm);
}

void MessageTwoButtonPopupState::End() {
    question_ = {};
    PopupState::End();
}

// The action runs when the dialog is gone: it may close the popup below, or ask the next question.
void MessageTwoButtonPopupState::CloseAndRun(std::function<void()> action) {
    Close();
    if (action) action();
}

}  // namespace gh
