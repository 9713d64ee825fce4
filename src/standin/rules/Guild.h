#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "features/guild/GuildState.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {

// The guild that the player belongs to. The guilds are those of the other players (people/People.cpp); what changes in
// them stands in the player's own record, so nobody else notices.
struct OwnGuild {
    static constexpr std::string_view kName = "guild";
    using Rank = GuildState::GUILD_JOIN_STATE;

    int32_t id = 0;  // 0 for none.
    Rank rank = Rank::NONE;
    int64_t joined = 0;
    int32_t experience = 0;         // What it has gained since.
    std::map<int64_t, Rank> ranks;  // Of the mates who are more than ordinary members, by user id.

    void Fields(auto&& f) {
        f("id", id), f("rank", rank), f("joined", joined), f("experience", experience), f("ranks", ranks);
    }
};

OwnGuild& RequireGuild(Player& player);
std::vector<const Person*> MatesIn(StandInExchange& exchange, int32_t guildId);  // Without the player.

}  // namespace gh::StandIn
