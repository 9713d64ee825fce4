#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace gh::StandIn {

class Player;

// The kinds of heroes and pets that the player has ever had, also those who are gone.
struct HeroBook {
    static constexpr std::string_view kName = "hero_book";

    std::vector<int32_t> collected, blessed, mastered;  // Blessed ones, and those who have reached the top level.
    std::vector<int32_t> pets;

    void Fields(auto&& f) {
        f("collected", collected), f("blessed", blessed), f("mastered", mastered), f("pets", pets);
    }
};

// With all whom the player has now.
HeroBook& HeroBookOf(Player& player);

}  // namespace gh::StandIn
