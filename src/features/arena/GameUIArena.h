#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"

// GameUI's way into the arena.
namespace gh::GameUI {

inline Routine OpenArena() {
    Pending("GameUI::OpenArena");
    Game::PushSubGameState(Game::ARENA_UI_POPUP_STATE);
    return {};
}

}  // namespace gh::GameUI
