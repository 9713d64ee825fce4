#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The player's state in the world raid.
class WorldRaidManager {
public:
    void Clear() { Pending("WorldRaidManager::Clear"); }
};

}  // namespace gh
