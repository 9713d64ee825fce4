#pragma once

#include <cstdint>

#include "features/guild/GuildState.h"

namespace gh {

// The player's own membership.
struct GuildUserInfo {
    int32_t guild_id = 0;  // Below 1 without a guild.
    GuildState::GUILD_JOIN_STATE join_state = GuildState::GUILD_JOIN_STATE::NONE;

    GuildState::GUILD_JOIN_STATE JoinState() const { return join_state; }
};

}  // namespace gh
