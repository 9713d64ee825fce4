#pragma once

#include <map>
#include <optional>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
struct Stage;
}

namespace gh::StandIn {

// The battle that has been paid for and is not over yet.
struct OpenBattle {
    int32_t stage_id = 0, floor = 0, continues = 0;
    std::vector<Goods> drops;  // Promised for a win.

    void Fields(auto&& f) { f("stage_id", stage_id), f("floor", floor), f("continues", continues), f("drops", drops); }
};

struct Battles {
    static constexpr std::string_view kName = "battles";

    std::optional<OpenBattle> open;
    int64_t lender = 0;                 // The friend whose hero is borrowed for the next battle.
    std::map<int32_t, int32_t> floors;  // How many are cleared, by dungeon id.
    int32_t pet_tries = 0;              // On that day since 1970:
    int64_t pet_day = 0;
    // For a client that has missed the end of its last battle.
    int32_t finished_stage_id = 0;
    JSONObject finish_reply;

    void Fields(auto&& f) {
        f("open", open), f("lender", lender), f("floors", floors), f("pet_tries", pet_tries), f("pet_day", pet_day);
        f("finished_stage_id", finished_stage_id), f("finish_reply", finish_reply);
    }
};

const Stage& StageOf(const GhRSC& tables, int64_t stageId);     // Refuses one that there is not.
int32_t EnemyLevelOf(const GhRSC& tables, const Stage& stage);  // Of its strongest.

}  // namespace gh::StandIn
