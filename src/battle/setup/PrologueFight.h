#pragma once

namespace gh {

class Battle;

// The fight against the boss with which a new player's story begins. No request pays for it or judges it: its enemies
// stand in the static data, and a lesson decides how it goes.
namespace PrologueFight {

void ListEnemies();
void BeginLesson(Battle& battle);

}  // namespace PrologueFight

}  // namespace gh
