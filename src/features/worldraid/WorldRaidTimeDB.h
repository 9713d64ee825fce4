#pragma once

#include <cstdint>
#include <string>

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
    int32_t AccountEndRemainTime() const {
        Pending("WorldRaidTimeDB::AccountEndRemainTime");
        return 0;
    }
    int32_t RaidInitEndRemainTime() const {
        Pending("WorldRaidTimeDB::RaidInitEndRemainTime");
        return 0;
    }
    std::string RemainTime() const {  // In words, by the state.
        Pending("WorldRaidTimeDB::RemainTime");
        return {};
    }
    bool IsRefreshTime() const {  // Whether the server must be asked again before a screen opens.
        Pending("WorldRaidTimeDB::IsRefreshTime");
        return false;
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
