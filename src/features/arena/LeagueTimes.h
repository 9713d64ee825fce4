#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Routine.h"
#include "platform/PushManager.h"

namespace gh {

// Where a weekly league stands: the arena's, or the world boss's. After its last day the server closes it and settles
// the results before the next one begins.
struct LeagueTimes {
    enum SERVER_STATE : int32_t { NORMAL, CALCULATE, EMERGENCY };

    int32_t left = 0;  // Seconds until the league ends, as of the last reply.
    // Seconds from now, and below 0 once it has passed.
    int32_t untilBlock = 0, untilStart = 0, untilSettled = 0;
    int32_t serverState = NORMAL;

    bool IsPlayable() const;
    // Whether the server says that the league is closed, or settles results while the times say that it runs.
    bool IsForcedRefresh() const;

    static int32_t Until(int32_t utcTime);
    // Asks for the leagues' times if the timer that waits for the next ones lacks or is due, and once more while the
    // league is closed.
    static Routine AskIfDue(std::string_view timer, bool (*isClosed)());
    // Tells the player some hours before the end, unless that is too near.
    static void NotifyOfEnd(PushManager::PUSH_TYPE push, int32_t left);
};

}  // namespace gh
