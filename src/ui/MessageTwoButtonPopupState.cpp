#include "ui/MessageTwoButtonPopupState.h"

#include <utility>

#include "app/Game.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const PopupClass<MessageTwoButtonPopupState> registered("Popup_MessageTwoButton");

}  // namespace

void MessageTwoButtonPopupState::OpenPopup(MessageQuestion question) {
    auto& popup = Game::Popup<MessageTwoButtonPopupState>();
    popup.Close();
    popup.given = std::move(question);
    // The popup below may have answered the closing with a question of its own, whose words must not stay.
    popup.IsOpen() ? popup.SetUIText() : Game::PushSubGameState(kId);
}

void MessageTwoButtonPopupState::SetUIText() {
    SetText("Popup/Text_Title", given.title);
    SetText("Popup/Text_Notice", given.inDynamicFont ? "" : given.text);
    Get<UIDynamicLabel>("Popup/DynamicText_Notice").SetText(given.inDynamicFont ? given.text : "");
    SetText("Popup/Cancel_Button/Text_NO", given.cancelLabel);
    SetText("Popup/Confirm_Button/Text_YES", given.confirmLabel);
    SetText("Popup/Final_Button/Text_YES", given.confirmLabel);
    SetActive("Popup/Confirm_Button", !given.confirm.isFinal);
    SetActive("Popup/Final_Button", given.confirm.isFinal);
}

void MessageTwoButtonPopupState::Start() {
    BindTap("Popup/Cancel_Button", &MessageTwoButtonPopupState::OnCancel);
    BindTap("Popup/Confirm_Button", &MessageTwoButtonPopupState::OnConfirm);
    BindTap("Popup/Final_Button", &MessageTwoButtonPopupState::OnConfirm);
}

}  // namespace gh
