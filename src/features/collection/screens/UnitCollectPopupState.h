#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "features/achievements/CollectionManager.h"

namespace gh {

// The books of heroes to collect.
class UnitCollectPopupState {
public:
    static void OnOpen() {
        Pending("UnitCollectPopupState::OnOpen");
        Game::PushSubGameState(Game::UNIT_COLLECTION_POPUP_STATE);
    }
    static CollectionManager::COLLECTION_CATEGORY CurrentTab() {
        Pending("UnitCollectPopupState::CurrentTab");
        return CollectionManager::COLLECTION_CATEGORY::NONE;
    }
    static void LoadingUI(bool isLoading) { Pending("UnitCollectPopupState::LoadingUI", isLoading); }
};

}  // namespace gh
