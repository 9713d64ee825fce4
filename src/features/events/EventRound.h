#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace gh {

class JSONRef;

// One round of a seasonal event, as the server tells it. Play earns points, and these open the prizes. The next round
// begins once all prizes are claimed and the time is over.
struct EventRound {
    int64_t date_start = 0;
    int64_t date_next_init = 0;              // When the next one can begin. 0 before the first point.
    std::vector<int64_t> date_reward_array;  // When each prize was claimed; 0 for one that waits.
    int32_t point = 0;
    bool isInitEvent = false;  // It has just begun, and the player has not been told yet.
    bool canReward = false;    // A prize can be claimed, and no banner has told it yet.

    // What the blocks of both events have in common. What one lacks is none.
    static EventRound Read(JSONRef block, int32_t prizes);

    bool IsClaimed(int32_t prize) const { return date_reward_array.at(prize - 1) != 0; }  // They count from 1.
    bool IsClaimable(int32_t prize, int32_t price) const { return !IsClaimed(prize) && point >= price; }
    bool IsReceivedAllReward() const;

    int32_t SecondsLeft() const;   // Until the next one can begin; below 0 from then on.
    std::string TimeText() const;  // The same for the player, at least "00:00:00".
    bool BeginsAnew() const { return isInitEvent || (IsReceivedAllReward() && SecondsLeft() < 0); }
};

}  // namespace gh
