#pragma once

#include "features/tutorials/AbstractTutorialProcess.h"

namespace gh {

// Leads the player to the arena.
class ArenaProcess : public AbstractTutorialProcess {};

}  // namespace gh
