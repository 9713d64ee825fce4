#pragma once

#include <cstdint>

#include "engine/text/JSONObject.h"

namespace gh {

class GameObject;

// The exchange of summon points for hero scrolls, which are drawn from a small pool.
namespace ScrollExchange {

int32_t Points();           // What the player has.
int32_t Price();            // Of one scroll.
int32_t AffordableCount();  // So many scrolls the player's points pay for.
// Adds their price to a button's caption for those who read the screen.
void TellPrice(GameObject& caption, int32_t count);
// Asks the server for so many scrolls, which are then presented. Without the points, says so and answers false.
bool Exchange(int32_t count);
void ReadPool(JSONRef pool);  // What a reply tells of it.

}  // namespace ScrollExchange

}  // namespace gh
