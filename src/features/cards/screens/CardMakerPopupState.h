#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"

namespace gh {

// The card maker.
class CardMakerPopupState {
public:
    static void OnOpen() {
        Pending("CardMakerPopupState::OnOpen");
        Game::PushSubGameState(Game::CARD_MAKER_POPUP_STATE);
    }
};

}  // namespace gh
