#pragma once

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "engine/base/Pending.h"

namespace gh {

// The black market.
class BlackMarketPopupState {
public:
    enum class MarketState { NewArrived };
    static void OpenPopup(MarketState state) {
        Pending("BlackMarketPopupState::OpenPopup", state);
        Game::PushSubGameState(Game::BLACK_MARKET_POPUP_STATE);
    }
    static void UpdateRemainTimeCallback(const RefreshInstanceManager::Timer& timer) {
        Pending("BlackMarketPopupState::UpdateRemainTimeCallback", timer);
    }
};

}  // namespace gh
