#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

namespace gh::StandIn {

struct BossRecord {
    int32_t high = 0, best = 0;  // The score of this league, and of all.
    int32_t wave = 0;            // The furthest.

    void Fields(auto&& f) { f("high", high), f("best", best), f("wave", wave); }
};

struct WorldBoss {
    static constexpr std::string_view kName = "world boss";

    int64_t league = 0;  // Any moment of the league to which the scores belong.
    int64_t day = 0;
    int32_t tries = 0;  // Of that day.
    std::map<int32_t, BossRecord> bosses;
    std::vector<int32_t> owed_ranks;  // In the past leagues, until their rewards are collected.

    void Fields(auto&& f) {
        f("league", league), f("day", day), f("tries", tries), f("bosses", bosses), f("owed_ranks", owed_ranks);
    }
};

}  // namespace gh::StandIn
