#pragma once

#include <functional>
#include <string>

#include "ui/PopupState.h"

namespace gh {

struct MessageNotice {
    std::string title;
    std::function<std::string()> text;  // Asked for each second, as clocks in it run on.
    std::function<void()> confirm;
};

// Tells the player something, with one button. Opened through GameUI::OpenMessagePopup.
class MessagePopupState : public PopupWith<MessageNotice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::MESSAGE_POPUP;

    // Takes the place of a notice that is open, whose action does not run.
    static void OpenPopup(MessageNotice notice);

    void SetUIText() override;
    void Start() override;
    void GameLoop() override { SetUIText(); }
    void OnPressBackKey() override { OnConfirm(); }

private:
    void OnConfirm() { CloseAndRun(given.confirm); }  // It may close the popup below, or open the next notice.
};

}  // namespace gh
