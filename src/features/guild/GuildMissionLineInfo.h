#pragma once

#include <array>
#include <cstdint>

namespace gh {

// One of the bingo board's twelve lines: five rows, five columns and two diagonals.
struct GuildMissionLineInfo {
    int32_t mission_line_index = 0;       // From 0.
    int32_t mission_line_done_count = 0;  // 1 once its five missions are done.
    int32_t mission_line_reward = 1;      // 0 while the player's reward waits.

    // The blocks of a line, from left to right or from the top down.
    static constexpr std::array<int32_t, 5> BlocksOf(int32_t line) {
        constexpr int32_t kFirstColumn = 5, kFalling = 10, kRising = 11;
        const int32_t step = line < kFirstColumn ? 1 : line < kFalling ? 5 : line == kFalling ? 6 : 4;
        const int32_t first = line < kFirstColumn ? line * 5
                              : line < kFalling   ? line - kFirstColumn
                              : line == kRising   ? 4
                                                  : 0;
        return {first, first + step, first + 2 * step, first + 3 * step, first + 4 * step};
    }

    bool isMissionLineDone() const { return mission_line_done_count == 1; }
    bool isMissionLineReward() const { return mission_line_reward == 0; }
    void SetMissionDoneCount(int32_t index, int32_t count) { *this = {index, count}; }
    void SetRewarded() { mission_line_reward = 1; }
};

}  // namespace gh
