#pragma once

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "engine/base/Pending.h"

namespace gh {

// The point market.
class PointMarketPopupState {
public:
    enum class MarketState { NewArrived };
    static void OpenPopup(MarketState state) {
        Pending("PointMarketPopupState::OpenPopup", state);
        Game::PushSubGameState(Game::POINT_MARKET_POPUP_STATE);
    }
    static void UpdateRemainTimeCallback(const RefreshInstanceManager::Timer& timer) {
        Pending("PointMarketPopupState::UpdateRemainTimeCallback", timer);
    }
};

}  // namespace gh
