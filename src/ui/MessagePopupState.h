#pragma once

#include <functional>
#include <string>

#include "ui/PopupState.h"

namespace gh {

// Tells the player something, with one button. Opened through GameUI::OpenMessagePopup.
class MessagePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::MESSAGE_POPUP;

    struct Notice {
        std::string title, text;
        std::function<void()> confirm;
    };

    // Takes the place of a notice that is open, whose action does not run.
    static void OpenPopup(Notice notice);

    void SetUIText() override;
    void Start() override;
    void End() override;
    void OnPressBackKey() override { OnConfirm(); }

private:
    void OnConfirm();

    Notice notice_;
};

}  // namespace gh
