#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

// A guild in the record of a guild battle.
struct GuildBattleInfo {
    int32_t server_id = 0;  // Server-side.
    int32_t guild_id = 0;
    std::string guild_name;
    int32_t guild_mark = 0;
    int32_t league = 0;

    void Fields(auto&& f) {
        f("server_id", server_id), f("guild_id", guild_id), f("guild_name", guild_name);
        f("guild_mark", guild_mark), f("league", league);
    }
};

}  // namespace gh
