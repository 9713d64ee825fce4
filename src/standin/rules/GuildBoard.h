#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "standin/player/Player.h"

namespace gh::StandIn {

struct GuildPost {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_BOARD_GUILD_ITEM;

    int64_t id = 0;
    int64_t writer = 0;   // A mate's user id, or 0 for the player.
    int64_t written = 0;  // Or last changed.
    std::string text;

    void Fields(auto&& f) { f("id", id), f("writer", writer), f("written", written), f("text", text); }
};

// What the members of the player's guild write to each other.
struct GuildBoard {
    static constexpr std::string_view kName = "guild board";

    Belongings<GuildPost> posts;

    void Fields(auto&& f) { f("posts", posts); }
};

}  // namespace gh::StandIn
