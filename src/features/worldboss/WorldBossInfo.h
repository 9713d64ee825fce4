#pragma once

#include <cstdint>
#include <string>

namespace gh {

// What the village knows of the world boss.
struct WorldBossInfo {
    int32_t RemainBossTryCount = 0;
    std::string BossName;
    int32_t currentBossDay = 0;  // The server's day of the year that the village has begun.
    int32_t toldDay = 0;         // That on which the server has last told the tries.

    // Whether the player's level has unlocked it.
    static bool IsBossOpen();
    static bool IsBossPlayable();
};

}  // namespace gh
