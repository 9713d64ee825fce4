#include "ui/MessagePopupState.h"

#include <utility>

#include "app/Game.h"

namespace gh {
namespace {

const PopupClass<MessagePopupState> registered("Popup_Message");

}  // namespace

void MessagePopupState::OpenPopup(MessageNotice notice) {
    auto& popup = Game::Popup<MessagePopupState>();
    popup.Close();
    popup.given = std::move(notice);
    // The popup below may have answered the closing with a notice of its own, whose words must not stay.
    popup.IsOpen() ? popup.SetUIText() : Game::PushSubGameState(kId);
}

void MessagePopupState::SetUIText() {
    SetText("Popup/Text_Title", given.title);
    SetText("Popup/Text_Notice", given.text());
}

void MessagePopupState::Start() {
    BindTap("Popup/Confirm_Button", &MessagePopupState::OnConfirm);
}

}  // namespace gh
