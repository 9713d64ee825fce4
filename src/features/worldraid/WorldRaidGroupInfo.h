#pragma once

#include <cstdint>

namespace gh {

// The standing of the player's group in the world raid.
struct WorldRaidGroupInfo {
    int64_t group_id = 0;
    int32_t group_rank = 0, group_score = 0;
    int32_t group_reward_grade = 0;                         // What that rank is paid.
    int32_t group_before_rank = 0, group_before_score = 0;  // Before the last battle.

    void ForgetStanding() { group_id = group_rank = group_score = group_reward_grade = 0; }

    void Fields(auto&& f) {
        f("group_id", group_id), f("group_rank", group_rank), f("group_score", group_score);
        f("group_reward_grade", group_reward_grade);
    }
};

}  // namespace gh
