#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// The periods of the world raid.
class WorldRaidTimeDB {
public:
    int32_t LeagueEndRemainTime() const {  // Seconds, never negative.
        Pending("WorldRaidTimeDB::LeagueEndRemainTime");
        return 0;
    }
};

}  // namespace gh
