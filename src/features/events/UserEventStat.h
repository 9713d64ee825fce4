#pragma once

#include <cstdint>
#include <string>

#include "features/events/EventRound.h"

namespace gh {

struct BeLegendReward;

// The player's part in the legend event, the period of the comeback event, and how screens of events tell a time.
class UserEventStat {
public:
    static UserEventStat& MyEventStat();

    // --- The legend event

    EventRound legend;

    static const BeLegendReward& PrizeOf(int32_t prize);  // They count from 1.
    bool IsClaimable(int32_t prize) const;
    bool isCanReceiveRewardsCheck() const;         // Some prize is.
    int32_t GetBeLegendNewIconCheckValue() const;  // 0: the village marks the event. 1: a new round has begun.

    // --- The comeback event, on the server's clock: the player's return, and the period of its rewards

    int64_t Connect_Time = 0, Reward_Time_Start = 0, Reward_Time_Finish = 0;

    void InitReturnUserReward() { Connect_Time = Reward_Time_Start = Reward_Time_Finish = 0; }

    // --- How the screens of events tell what time is left

    static int32_t GetTimeToDays(int64_t seconds);         // At least 1; 0 once it is over.
    static std::string GetTimeString(int64_t seconds);     // Whole days, or else "05:06:07". Nothing once it is over.
    static std::string GetTimeString_Ex(int64_t seconds);  // With the hours and minutes after the days.
};

}  // namespace gh
