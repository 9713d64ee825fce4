#pragma once

#include "ui/PopupState.h"

namespace gh {

// The paused battle: go on, give up, or in the tower try the floor again.
class BattlePauseState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BATTLE_PAUSE_POPUP;

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override;

private:
    void OnOpenExitPopup();
    void OnReplay();
};

}  // namespace gh
