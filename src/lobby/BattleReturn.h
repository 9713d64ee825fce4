#pragma once

#include "engine/scene/Routine.h"

namespace gh {

struct ShortCuts;

// Brings a player who comes home from a battle back to the screen from which it was started.
namespace BattleReturn {

Routine Reopen(ShortCuts wishes);

}  // namespace BattleReturn

}  // namespace gh
