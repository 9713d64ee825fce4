#include "ui/MessagePopupState.h"

#include <utility>

#include "app/Game.h"

namespace gh {
namespace {

const PopupClass<MessagePopupState> registered;

}  // namespace

void MessagePopupState::OpenPopup(Notice notice) {
    auto& popup = Game::Popup<MessagePopupState>();
    popup.Close();
    popup.notice_ = std::move(notice);
    // The popup below may have answered the closing with a notice of its own, whose words must not stay.
    popup.IsOpen() ? popup.SetUIText() : Game::PushSubGameState(kId);
}

void MessagePopupState::SetUIText() {
    SetText("Popup/Text_Title", notice_.title);
    SetText("Popup/Text_Notice", notice_.text);
    SetTextById("Popup/Confirm_Button/Text_YES", "Common_Confirm");
}

void MessagePopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    BindTap("Popup/Confirm_Button", &MessagePopupState::OnConfirm);
}

void MessagePopupState::End() {
    notice_ = {};
    PopupState::End();
}

// The action runs when the dialog is gone: it may close the popup below, or open the next notice.
void MessagePopupState::OnConfirm() {
    const auto action = std::move(notice_.confirm);
    Close();
    if (action) action();
}

}  // namespace gh
