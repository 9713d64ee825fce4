#pragma once

#include <string>

#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {

struct MessageQuestion {
    std::string title, text, cancelLabel, confirmLabel;
    GameUI::Answer confirm;
    GameUI::Action cancel;
    bool inDynamicFont = false;  // For a text with a player's name, which may be in any script.
};

// Asks the player something, with two buttons. Opened through GameUI::OpenMessageTwoButtonPopup.
class MessageTwoButtonPopupState : public PopupWith<MessageQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::MESSAGE_TWOBUTTON_POPUP;

    // Takes the place of a question that is open, whose actions do not run.
    static void OpenPopup(MessageQuestion question);

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override { OnCancel(); }

private:
    void OnConfirm() { CloseAndRun(given.confirm.action); }
    void OnCancel() { CloseAndRun(given.cancel); }
};

}  // namespace gh
