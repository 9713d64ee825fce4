#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

// Asks before an account is reset. That cannot be undone, so the player must type a number that the popup shows.
class OptionAccountResetPopupState : public PopupWith<std::function<void()>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_RESET_ACCOUNT_POPUP_STATE;

    static void OpOpen(std::function<void()> onOk);  // The action may be empty.

    void Start() override;
    std::string InputHint() const override;

private:
    void UpdateText();
    void OnFocus() { initInputField(); }
    void OnOKInput();
    void OnCancleInput();
    bool IsEqualResetText(std::string_view value) const;
    void initInputField();

    int32_t _randomNumber = 0;
};

}  // namespace gh
