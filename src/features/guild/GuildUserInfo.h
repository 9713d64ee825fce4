#pragma once

#include <cstdint>

namespace gh {

// The player's own membership.
struct GuildUserInfo {
    int32_t guild_id = 0;  // Below 1 without a guild.
};

}  // namespace gh
