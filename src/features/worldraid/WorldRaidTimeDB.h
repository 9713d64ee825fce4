#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// The periods of the world raid.
class WorldRaidTimeDB {
public:
    enum class WORLD_RAID_STATE { NONE, WAIT, IN_LEAGUE, BLOCK, EMERGENCY, REWARD, INIT };

    WORLD_RAID_STATE State() const {
        Pending("WorldRaidTimeDB::State");
        return WORLD_RAID_STATE::NONE;
    }
    int32_t LeagueEndRemainTime() const {  // Seconds, never negative.
        Pending("WorldRaidTimeDB::LeagueEndRemainTime");
        return 0;
    }
    int64_t LeagueStartTime() const {
        Pending("WorldRaidTimeDB::LeagueStartTime");
        return 0;
    }
    bool IsNoticeWorldRaidOpen() const {
        Pending("WorldRaidTimeDB::IsNoticeWorldRaidOpen");
        return false;
    }
    int32_t NextInitRemainTime() const {
        Pending("WorldRaidTimeDB::NextInitRemainTime");
        return 0;
    }
};

}  // namespace gh
