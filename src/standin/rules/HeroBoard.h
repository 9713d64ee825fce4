#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace gh::StandIn {

struct OwnReview {
    std::string text;
    int64_t written = 0;
    bool revealed = false;  // Others may look at the hero.
    int32_t likes = 0;

    void Fields(auto&& f) { f("text", text), f("written", written), f("revealed", revealed), f("likes", likes); }
};

// What the player has told others of heroes, by the heroes' kinds.
struct HeroBoard {
    static constexpr std::string_view kName = "hero board";

    std::map<int32_t, std::map<int32_t, int32_t>> grades;  // From 1 to 5, by kind of battle.
    std::map<int32_t, OwnReview> reviews;
    std::map<int32_t, std::vector<int64_t>> recommended;  // The writers.

    void Fields(auto&& f) { f("grades", grades), f("reviews", reviews), f("recommended", recommended); }
};

}  // namespace gh::StandIn
