#pragma once

#include "engine/base/Pending.h"
#include "features/worldraid/WorldRaidDungeonInfo.h"
#include "features/worldraid/WorldRaidGroupInfo.h"
#include "features/worldraid/WorldRaidMissionInfoDB.h"
#include "features/worldraid/WorldRaidTimeDB.h"
#include "features/worldraid/WorldRaidUserInfo.h"

namespace gh {

// The player's state in the world raid.
class WorldRaidManager {
public:
    WorldRaidUserInfo worldRaidUserInfo;
    WorldRaidGroupInfo worldRaidGroupInfo;
    WorldRaidTimeDB worldRaidTimeDB;
    WorldRaidDungeonInfo worldRaidDungeonInfo;
    WorldRaidMissionInfoDB worldRaidMissionDB;

    void Clear() { Pending("WorldRaidManager::Clear"); }
    bool IsOpen() const {
        Pending("WorldRaidManager::IsOpen");
        return false;
    }
    bool IsPaly() const {  // Takes part in the running raid.
        Pending("WorldRaidManager::IsPaly");
        return false;
    }
    bool IsRewardable() const {
        Pending("WorldRaidManager::IsRewardable");
        return false;
    }
    bool IsPlayable() const {
        Pending("WorldRaidManager::IsPlayable");
        return false;
    }
};

}  // namespace gh
