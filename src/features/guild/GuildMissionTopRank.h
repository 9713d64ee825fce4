#pragma once

#include <string>

#include "features/guild/GuildInfo.h"

namespace gh {

// A guild that was among the first to finish the last period's bingo.
struct GuildMissionTopRank {
    GuildInfo guildInfo;
    std::string missionFinishTime;

    void Fields(auto&& f) { f("guild_guild_info", guildInfo), f("mission_finish_time", missionFinishTime); }
};

}  // namespace gh
