#pragma once

#include "engine/scene/Routine.h"

namespace gh {

// Brings a player who comes home from a battle back to the screen from which it was started.
namespace BattleReturn {

Routine Reopen();

}  // namespace BattleReturn

}  // namespace gh
