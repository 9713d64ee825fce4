/*
 * Counts the explorations whose reward is waiting. One still marked Exploring counts once its time
 * is reached: at server time 500, a time of 500 counts and 501 does not.
 */
#include "data/schema/ExploreRows.h"

#include <algorithm>

namespace gh {

int32_t ExploreProtocol::GetRewardCount(int32_t serverTime) const {
    return static_cast<int32_t>(std::ranges::count_if(dic, [serverTime](const auto& entry) {
        const Explore& explore = entry.value;
        const bool hasReturned = explore.state == Explore::State::Exploring && explore.time <= serverTime;
        return hasReturned || explore.state == Explore::State::Reward;
    }));
}

}  // namespace gh
