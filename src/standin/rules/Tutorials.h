#pragma once

#include "standin/player/Player.h"

namespace gh::StandIn {

// Until the player has a name. The stages cost nothing so far.
bool IsInFirstPlay(const Player& player);

}  // namespace gh::StandIn
