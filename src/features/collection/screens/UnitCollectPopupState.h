#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"

namespace gh {

// The books of heroes to collect.
class UnitCollectPopupState {
public:
    static void OnOpen() {
        Pending("UnitCollectPopupState::OnOpen");
        Game::PushSubGameState(Game::UNIT_COLLECTION_POPUP_STATE);
    }
};

}  // namespace gh
