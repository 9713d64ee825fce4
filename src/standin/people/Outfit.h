#pragma once

#include <cstdint>

namespace gh::StandIn {

class Player;

// Gives a made-up player heroes of different kinds with all that they wear, pets, parties and artifacts, as fits the
// level. The first hero represents the player, and is of the favourite kind if there is one.
void FitOut(Player& player, int32_t favouriteKind);

}  // namespace gh::StandIn
