#pragma once

#include <cstdint>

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
    int32_t GetBeLegendNewIconCheckValue() const {
        Pending("UserEventStat::GetBeLegendNewIconCheckValue");
        return -1;
    }
};

}  // namespace gh
