#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains on two pages how to win an advanced hero. Each device shows it once.
class AdvancesTutoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_TUTO_POPUP_STATE;

    // So many seconds later, if the storehouse is still open and this has not been seen.
    static void OnOpen(float delay);

    void Start() override;
    void OnPressBackKey() override { CommonNext(); }

private:
    void ShowUnit() const;
    void ShowSouls() const;
    void CommonNext();

    bool isLastPage_ = false;
};

}  // namespace gh
