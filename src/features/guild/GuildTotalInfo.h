#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "features/guild/GuildInfo.h"

namespace gh {

struct GuildMember;

// A guild with its members, which may still be unknown.
struct GuildTotalInfo {
    using Member = std::shared_ptr<GuildMember>;

    GuildInfo guild_info;
    std::vector<Member> member_Info;  // The highest level first, then who has played last.
    int64_t guild_request_time = 0;   // When it has invited the player.

    GuildTotalInfo() { guild_info.Init(); }
    bool IsSameAs(const GuildTotalInfo& other) const { return guild_info.guild_id == other.guild_info.guild_id; }

    void SetGuildTotalInfo(JSONRef reply);
    Member LeaderInfo() const;                        // Or none.
    std::vector<int64_t> ManagerPlatformIds() const;  // Of the leader and then the deputies.
    std::string GuildMemberText() const;              // How many there are, and how many there may be.
};

}  // namespace gh
