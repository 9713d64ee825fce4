#pragma once

#include <cstdint>

namespace gh {
struct GhRSC;
}

namespace gh::StandIn {

// The arena's league: forty others, whose scores stand evenly one below the other and never change, and the player.
struct Ladder {
    static constexpr int32_t kOthers = 40;

    static int32_t ScoreAt(int32_t place);  // Of the others, from 1.
    static int32_t PlaceOf(int32_t score);  // Of a player who comes in with it.
    // As RankerInfo::ArenaGrade counts them, by the table of rewards.
    static int32_t GradeAt(const GhRSC& tables, int32_t place);
};

}  // namespace gh::StandIn
