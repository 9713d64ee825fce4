#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "standin/StandInReply.h"

namespace gh::StandIn {

struct GuildMission {
    int32_t id = 0;     // Its row.
    int32_t done = 0;   // The mates who complete it soon.
    int32_t since = 0;  // Those who have since then, as far as the guild has its experience for them.
    bool hidden = false;
    int64_t completed = 0;  // When the player has; 0 for not yet.
    bool rewarded = false;

    void Fields(auto&& f) {
        f("id", id), f("done", done), f("since", since), f("hidden", hidden), f("completed", completed);
        f("rewarded", rewarded);
    }
};

// The missions of the player's guild, which change every week.
struct GuildMissions {
    static constexpr std::string_view kName = "guild missions";

    int64_t begun = 0, ends = 0;
    bool seen_growing = false;            // Or the mates had done the most when the player first saw the guild.
    std::vector<GuildMission> board;      // Of five by five.
    std::vector<int32_t> rewarded_lines;  // From 0.
    bool took_part = false;               // The reward for that is taken.
    int64_t filled = 0;                   // When there were enough lines; 0 for not yet.
    int64_t finished = 0;                 // When the bingo was; 0 for not yet.
    int64_t last_finished = 0;            // That of the week before.

    void Fields(auto&& f) {
        f("begun", begun), f("ends", ends), f("seen_growing", seen_growing), f("board", board),
            f("rewarded_lines", rewarded_lines);
        f("took_part", took_part), f("filled", filled), f("finished", finished), f("last_finished", last_finished);
    }
};

// The blocks that tell a member of the missions and of the player's own part in them.
void AnswerGuildMissions(StandInExchange& exchange);
// {"3": {...}} for each mission that this member has completed.
JSONObject MissionsDoneBy(StandInExchange& exchange, int64_t userId);

}  // namespace gh::StandIn
