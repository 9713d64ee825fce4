#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace gh::StandIn {

class Player;

// Every kind of hero that the player has ever had, also those who are gone.
struct HeroBook {
    static constexpr std::string_view kName = "hero_book";

    std::vector<int32_t> collected;

    void Fields(auto&& f) { f("collected", collected); }
};

// With those whom the player has now.
const std::vector<int32_t>& CollectedHeroes(Player& player);

}  // namespace gh::StandIn
