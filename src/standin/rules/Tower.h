#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string_view>

#include "standin/player/Player.h"

namespace gh {
struct Stage;
struct StandInExchange;
}  // namespace gh

namespace gh::StandIn {

struct OpenBattle;

// What the player has achieved in the tower, beside the number of floors that are cleared. It begins anew each month.
struct Tower {
    static constexpr std::string_view kName = "tower";

    struct Resets {
        int32_t all = 0, single = 0;
        void Fields(auto&& f) { f("reset_all", all), f("reset_single", single); }
    };

    std::map<int32_t, std::vector<int32_t>> missions;  // Those that are achieved on a floor, by stage id.
    bool hard_open = false, hell_open = false;
    int32_t month = 0;                  // The one that all this belongs to.
    std::map<int32_t, int32_t> former;  // The most floors that were cleared in an earlier month, by dungeon.

    // --- In hell
    std::map<int32_t, int32_t> heroes;  // The kinds that are drawn, by slot.
    std::map<int32_t, Resets> resets;   // By floor.
    int32_t entered = 0;                // The highest floor that has been.
    int64_t day = 0;                    // The player's day that these belong to:
    int32_t new_floors = 0;
    Resets draws;

    void Fields(auto&& f) {
        f("missions", missions), f("hard_open", hard_open), f("hell_open", hell_open), f("month", month),
            f("former", former);
        f("heroes", heroes), f("resets", resets), f("entered", entered);
        f("day", day), f("new_floors", new_floors), f("draws", draws);
    }
};

// The record of this month and this day.
Tower& TowerOf(Player& player);

int32_t MostFloors(Player& player, int32_t dungeonId);  // That were ever cleared in a month.
int32_t TowerCost(Player& player, const Stage& stage);  // Nothing once all its missions are achieved.
void EnterTowerFloor(StandInExchange& exchange, const Stage& stage, int32_t floor);
// Notes what a win has achieved, pays for what is new, and answers the floor's state.
void JudgeTowerFloor(StandInExchange& exchange, const Stage& stage, int32_t floor, bool isWon);

}  // namespace gh::StandIn
