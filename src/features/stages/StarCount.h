#pragma once

#include <cstdint>
#include <string>

namespace gh {

struct Dungeon;

// The stars that the player has earned in some dungeons, and those that they can give.
struct StarCount {
    static constexpr int32_t stageMaxStar = 3;

    int32_t clearStar = 0, totalStar = 0;

    void Add(const Dungeon& dungeon);
    bool IsComplete() const { return clearStar >= totalStar; }
    float Share() const;       // 0 when there are none to earn.
    std::string Text() const;  // "14/21"
};

}  // namespace gh
