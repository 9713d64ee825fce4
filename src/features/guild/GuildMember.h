#pragma once

#include <cstdint>
#include <string>

#include "features/arena/RankerInfo.h"

namespace gh {

// One player of a guild.
struct GuildMember {
    int64_t PlatformId = 0;
    std::string nickname;
    int32_t rank = 0, raid_winner = 0;  // In the arena, as is the next.
    RankerInfo::ArenaGrade group = RankerInfo::ArenaGrade::None;
};

}  // namespace gh
