#pragma once

#include <cstdint>

namespace gh {

// The standing of the player's group in the world raid.
struct WorldRaidGroupInfo {
    int32_t group_rank = 0, group_score = 0;
    int32_t group_before_rank = 0, group_before_score = 0;  // Before the last battle.
};

}  // namespace gh
