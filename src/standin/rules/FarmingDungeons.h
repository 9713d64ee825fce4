#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
struct Stage;
struct StandInExchange;
}  // namespace gh

namespace gh::StandIn {

// What the player has done today in the farming dungeons. How many floors are cleared stands in Battles.
struct FarmingDay {
    static constexpr std::string_view kName = "farming";

    int64_t day = 0;
    int32_t pet_tries = 0;
    std::map<int32_t, int32_t> event_tries;  // By dungeon id.
    std::vector<int64_t> rune_heroes;        // Who have fought for runes.

    void Fields(auto&& f) {
        f("day", day), f("pet_tries", pet_tries), f("event_tries", event_tries), f("rune_heroes", rune_heroes);
    }
};

FarmingDay& FarmingDayOf(Player& player);

void EnterFarmingFloor(StandInExchange& exchange, const Stage& stage);  // Refuses when no try is left.
void PayFarmingFloor(Player& player, const Stage& stage, int32_t floor);
void PayBoosterFinds(Player& player, const Stage& stage, int32_t floor);  // What the player's booster adds.
void AnswerFarmingDay(StandInExchange& exchange, const Stage& stage);     // What the end of a battle tells of it.

}  // namespace gh::StandIn
