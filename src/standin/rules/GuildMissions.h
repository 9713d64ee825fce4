#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {
struct StandInExchange;
}

namespace gh::StandIn {

inline constexpr int64_t kGuildHour = 3600, kGuildDay = 24 * kGuildHour, kGuildWeek = 7 * kGuildDay;

struct GuildMission {
    int32_t id = 0;    // Its row.
    int32_t done = 0;  // By so many mates on the first day. The others follow through the week.
    bool hidden = false;
    int64_t completed = 0;  // When the player has; 0 for not yet.
    bool rewarded = false;

    void Fields(auto&& f) {
        f("id", id), f("done", done), f("hidden", hidden), f("completed", completed), f("rewarded", rewarded);
    }
};

// The missions of a guild, which change every week.
struct GuildMissions {
    int64_t begun = 0;
    std::vector<GuildMission> board;      // Of five by five.
    std::vector<int32_t> rewarded_lines;  // From 0.
    bool took_part = false;               // The player has taken the reward for that,
    bool finished = false;                // and the one for the bingo.
    int64_t last_finished = 0;            // When there was one in the week before; 0 for never.

    int64_t Ends() const { return begun + kGuildWeek; }

    void Fields(auto&& f) {
        f("begun", begun), f("board", board), f("rewarded_lines", rewarded_lines), f("took_part", took_part);
        f("finished", finished), f("last_finished", last_finished);
    }
};

void FollowMissions(StandInExchange& exchange);  // Up to now, since the player's last look.

// The blocks that tell a member of the missions and of the player's own part in them.
void AnswerGuildMissions(StandInExchange& exchange);
// {"3": {...}} for each mission that this member has completed.
JSONObject MissionsDoneBy(StandInExchange& exchange, int64_t userId);

}  // namespace gh::StandIn
