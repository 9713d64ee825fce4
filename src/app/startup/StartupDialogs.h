#pragma once

#include <string>

#include "engine/scene/Routine.h"

// What the player is asked when the way into the game is blocked.
namespace gh::StartupDialogs {

// No dialog is open or on its way, and no request either: whatever the start-up still waits for, it is not these.
bool IsQuiet();

// These wait for quiet, ask, and end when the player wants to go on. The other button leaves the game.
Routine OfferRetry(std::string trouble);
Routine AskToDownload(std::string question);

// Its button leads to the store, when the server has named its page, and ends the game.
void ShowForcedUpdate();

}  // namespace gh::StartupDialogs
