#pragma once

#include <cstdint>
#include <vector>

#include "features/events/EventRound.h"

namespace gh {

struct MonthlyEventReward;

// The player's part in Flora's gift event.
class FloraEventData {
public:
    EventRound round;
    std::vector<int32_t> challenge_count_array;  // How far each of Flora's wishes is. They count from 1.

    static FloraEventData& Mine();  // UserStat's, which the first reply makes.
    static int32_t FloraPointLimit();
    static const MonthlyEventReward& PrizeOf(int32_t prize);  // They count from 1.

    bool IsClaimable(int32_t prize) const;
    bool Rewardable() const;  // Some prize is claimable.
    bool IsReceivedAllReward() const { return round.IsReceivedAllReward(); }
};

}  // namespace gh
