#pragma once

#include <cstdint>

namespace gh {

// The player's record in the world raid.
struct WorldRaidUserInfo {
    int64_t group_id = 0;  // 0 without a group.
};

}  // namespace gh
