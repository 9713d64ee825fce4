#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// One of the world bosses, as the player can challenge it.
class BossRaidItem {
public:
    int32_t StartWave = 1;   // The waves before it are skipped.
    int32_t WaveResult = 0;  // The wave that the last battle has reached.
    int32_t CurrentScore = 0, BestHighScore = 0;

    // 0 when it can be fought now, 1 before the league starts, else 2.
    int32_t GetPlayableState() const {
        Pending("BossRaidItem::GetPlayableState");
        return 2;
    }
};

}  // namespace gh
