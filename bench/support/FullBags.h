#pragma once

#include "standin/player/Player.h"

namespace gh {

// 300 heroes, 400 pieces of equipment, 200 jewels and more than 100 letters.
void FillTheBags(StandIn::Player& player);

}  // namespace gh
