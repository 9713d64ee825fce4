#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The player's points in the seasonal events.
class UserEventStat {
public:
    static void Init() { Pending("UserEventStat::Init"); }
    static UserEventStat& MyEventStat() { return PerRun<UserEventStat>(); }

    // The comeback event, on the server's clock: the player's return, and the period of its rewards.
    int64_t Connect_Time = 0, Reward_Time_Start = 0, Reward_Time_Finish = 0;

    // --- How the screens of events tell what time is left

    static int32_t GetTimeToDays(int64_t seconds);         // At least 1; 0 once it is over.
    static std::string GetTimeString(int64_t seconds);     // Whole days, or else "05:06:07". Nothing once it is over.
    static std::string GetTimeString_Ex(int64_t seconds);  // With the hours and minutes after the days.

    int32_t GetBeLegendNewIconCheckValue() const {
        Pending("UserEventStat::GetBeLegendNewIconCheckValue");
        return -1;
    }
};

}  // namespace gh
