#pragma once

#include <cstdint>

namespace gh {

// A player's standing against the world boss.
struct BossRaidUserInfo {
    int32_t Rank = 0;
};

}  // namespace gh
