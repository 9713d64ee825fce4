#pragma once

#include <functional>
#include <string>

#include "ui/PopupState.h"

namespace gh {

// Asks the player something, with two buttons. Opened through GameUI::OpenMessageTwoButtonPopup.
class MessageTwoButtonPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::MESSAGE_TWOBUTTON_POPUP;

    struct Question {
        std::string title, text, cancelLabel, confirmLabel;
        std::function<void()> confirm, cancel;
        bool inDynamicFont = false;  // For a text with a player's name, which may be in any script.
    };

    // Takes the place of a question that is open, whose actions do not run.
    static void OpenPopup(Question question);

    void SetUIText() override;
    void Start() override;
    void End() override;
    void OnPressBackKey() override { OnCancel(); }

private:
    void OnConfirm() { CloseAndRun(question_.confirm); }
    void OnCancel() { CloseAndRun(question_.cancel); }
    void CloseAndRun(std::function<void()> action);

    Question question_;
};

}  // namespace gh
