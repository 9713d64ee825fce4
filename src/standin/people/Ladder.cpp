#include "standin/people/Ladder.h"

#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"

namespace gh::StandIn {

int32_t Ladder::ScoreAt(int32_t place) {
    constexpr int32_t kLowest = 1030, kStep = 50;
    return kLowest + kStep * (kOthers - place);
}

int32_t Ladder::PlaceOf(int32_t score) {
    int32_t place = 1;
    while (place <= kOthers && ScoreAt(place) >= score) ++place;
    return place;
}

int32_t Ladder::GradeAt(const GhRSC& tables, int32_t place) {
    constexpr int32_t kByRank = 1, kPlayers = kOthers + 1;
    for (const RewardRankArena& row : tables.reward_rank_arena->list) {
        const int32_t last = row.rank_type == kByRank ? row.rank_end : kPlayers * row.rank_end / 100;
        if (place <= last) return row.rsc_id;
    }
    return 0;
}

}  // namespace gh::StandIn
