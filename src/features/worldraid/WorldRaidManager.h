#pragma once

#include "engine/base/Pending.h"
#include "features/worldraid/WorldRaidTimeDB.h"
#include "features/worldraid/WorldRaidUserInfo.h"

namespace gh {

// The player's state in the world raid.
class WorldRaidManager {
public:
    WorldRaidUserInfo worldRaidUserInfo;
    WorldRaidTimeDB worldRaidTimeDB;

    void Clear() { Pending("WorldRaidManager::Clear"); }
};

}  // namespace gh
