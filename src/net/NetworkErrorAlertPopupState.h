#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Routine.h"
#include "ui/PopupState.h"

namespace gh {

struct NetworkErrorAlert {
    std::string title, contents, confirmText, cancelText;  // Without a cancel text it has one button.
    std::function<void()> confirmCB, cancelCB;
};

// The dialog that stops the player until a trouble with the connection, the version or the account is answered. It
// comes to the top of everything, takes taps whatever locks the input, and replaces an earlier one, whose actions
// then never run.
class NetworkErrorAlertPopupState : public PopupWith<NetworkErrorAlert> {
public:
    using Action = std::function<void()>;

    static constexpr auto kId = SUB_GAME_STATE::NETWORK_ERROR_ALERT_POPUP_STATE;

    // Without a cancel text it has one button. It may open some frames later: it waits for a scene load to end, and
    // closes what would cover it.
    static void OpenPopup(std::string title, std::string contents, std::string confirm, Action confirmCB = {},
                          std::string cancel = {}, Action cancelCB = {});
    // The same with keys of title texts.
    static void OpenPopupWithTextID(std::string_view title, std::string_view contents, std::string_view confirm,
                                    Action confirmCB = {}, std::string_view cancel = {}, Action cancelCB = {});
    static bool IsOpening();  // Asked for and not on the screen yet.

    void OnTitleBackKeyProcess();

    void SetUIText() override;
    void Start() override;
    void OnTop() override;
    void OnNoTop() override;
    bool StaysOnTop() const override { return true; }
    void OnPressBackKey() override;
    void InputListener() override;

private:
    static Routine Open(NetworkErrorAlert question);
    bool bHaveCancle() const { return !given.cancelText.empty(); }
    void OnConfirm() { CloseAndRun(given.confirmCB); }
    void OnCancel() { CloseAndRun(given.cancelCB); }

    RoutineHandle opening_;
};

}  // namespace gh
