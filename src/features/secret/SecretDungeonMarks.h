#pragma once

// How many secret dungeons wait for the player, as the village and the world map tell it.
namespace gh::SecretDungeonMarks {

void Renew();

}  // namespace gh::SecretDungeonMarks
