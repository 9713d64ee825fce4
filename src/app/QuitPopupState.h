#pragma once

#include "ui/PopupState.h"

namespace gh {

// Asks whether to leave the game. The back key in the village opens it.
class QuitPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::QUIT_POPUP_STATE;

    void Start() override;

private:
    void OnMoreGames();
};

}  // namespace gh
