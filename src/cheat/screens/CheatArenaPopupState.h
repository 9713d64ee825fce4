#pragma once

#include "ui/PopupState.h"

namespace gh {

// Sends the line that a developer types: a request's name and its data, or an opponent's number, whose attack on the
// player's defence is then made up.
class CheatArenaPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_ARENA_POPUP_STATE;

    void Start() override;

private:
    void OnConfirmButton();
    void OnCancelButton();
};

}  // namespace gh
