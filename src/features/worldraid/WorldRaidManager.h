#pragma once

#include "features/worldraid/WorldRaidDungeonInfo.h"
#include "features/worldraid/WorldRaidGroupInfo.h"
#include "features/worldraid/WorldRaidGroupInfoDB.h"
#include "features/worldraid/WorldRaidMissionInfoDB.h"
#include "features/worldraid/WorldRaidRankInfoDB.h"
#include "features/worldraid/WorldRaidTimeDB.h"
#include "features/worldraid/WorldRaidUserInfo.h"

namespace gh {

// The world raid, as this player knows it.
class WorldRaidManager {
public:
    WorldRaidTimeDB worldRaidTimeDB;
    WorldRaidDungeonInfo worldRaidDungeonInfo;
    WorldRaidUserInfo worldRaidUserInfo;
    WorldRaidMissionInfoDB worldRaidMissionDB;
    WorldRaidGroupInfo worldRaidGroupInfo;
    WorldRaidGroupInfoDB worldRaidGroupDB;
    WorldRaidRankInfoDB worldRankDB;

    void Clear() { *this = {}; }
    void ForgetGroups();  // A new raid has others.

    bool IsInLeague() const { return worldRaidTimeDB.State() == WorldRaidTimeDB::WORLD_RAID_STATE::IN_LEAGUE; }
    bool IsOpen() const { return worldRaidUserInfo.IsJoin() && IsInLeague(); }
    bool IsPaly() const { return IsOpen(); }  // Takes part in the running raid.
    bool IsPlayable() const { return IsOpen() && worldRaidUserInfo.BattlCount() > 0; }
    bool IsRewardable() const;

    // What each control of the raid's screens asks first. Outside the league it closes these screens and says why.
    bool CheckLeagueEnd() const;
};

}  // namespace gh
