#pragma once

#include "engine/scene/Routine.h"

// GameUI's way into the arena.
namespace gh::GameUI {

Routine OpenArena();             // From the village. Start it on the Game.
void CheckArenaDefence();        // Starts the repair of a defence that is empty or breaks a rule. Nobody waits for it.
void OpenArenaOrTellDeadline();  // Without asking the server.

}  // namespace gh::GameUI
