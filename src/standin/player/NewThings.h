#pragma once

#include <cstdint>

#include "standin/player/Goods.h"

// How heroes, gear, pets, costumes and tickets come into being. Rules ask for them with Player::Grant.
namespace gh::StandIn {

class Player;
struct OwnedCard;

bool IsThing(GoodsType type);

// Gives the player a new thing from that row. The answer names it as UNIT, EQUIPMENT, JEWEL, RUNE, CARD, PET, COSTUME
// or a ticket, with its id and its own row.
Goods AddThing(Player& player, GoodsType type, int32_t rscId);

void StartWork(const Player& player, OwnedCard& card);  // From now on its time runs.

}  // namespace gh::StandIn
