#pragma once

#include <cstdint>
#include <string>

#include "features/guild/GuildState.h"
#include "features/social/User.h"

namespace gh {

// Another player as a chat line tells of one, with the guild.
struct ChatUserInfo : User {
    int32_t guild_level = 0;
    std::string guild_name;
    int32_t guild_mark = 0;
    GuildState::GUILD_JOIN_STATE guild_join_state = GuildState::GUILD_JOIN_STATE::NONE;
    int32_t guild_league = 0;

    void SetGuild(const CommonChat::GuildUserData& guild);
    bool IsPlayer() const;  // The one of this client.
    bool IsBlocked() const;
};

}  // namespace gh
