#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains by an example how a hero's second rune space opens.
class RuneSpaceOpenTutoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_SPACE_OPEN_TUTO_POPUP_STATE;

    static void OnOpen();  // It opens by itself only once for each account.

    void Start() override;
    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
