#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The choice between the world boss and the world raid.
class WorldBossDungeonSelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE;

    static void OnOpen() {
        Pending("WorldBossDungeonSelectPopupState::OnOpen");
        Game::PushSubGameState(kId);
    }
};

inline const PopupClass<WorldBossDungeonSelectPopupState> kWorldBossDungeonSelectPopupClass;

}  // namespace gh
