#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/Routine.h"
#include "platform/PushManager.h"

namespace gh {

class JSONRef;

// Where a weekly league stands: the arena's, or the world boss's. After its last day the server closes it and settles
// the results before the next one begins.
struct LeagueTimes {
    enum SERVER_STATE : int32_t { NORMAL, CALCULATE, EMERGENCY };

    int32_t end = 0, blocked = 0, start = 0, settled = 0;  // UTC seconds.
    int32_t serverState = NORMAL;

    int32_t Left() const { return std::max(Until(end), 0); }  // Seconds until the league ends.
    // Seconds from now, and below 0 once it has passed.
    int32_t UntilBlocked() const { return Until(blocked); }
    int32_t UntilStart() const { return Until(start); }
    int32_t UntilSettled() const { return Until(settled); }

    bool IsPlayable() const;
    bool IsCounted() const { return UntilBlocked() < 0 && UntilSettled() > 0; }  // Its results are.
    // Whether the server says that the league is closed, or settles results while the times say that it runs.
    bool IsForcedRefresh() const;

    // From a reply whose keys may end in the league's name. It also renews the notice that the phone shows some hours
    // before the end, unless that is too near.
    void Read(JSONRef json, const std::string& suffix, PushManager::PUSH_TYPE endNotice);

    // Asks for the leagues' times if the timer that waits for the next ones lacks or is due, and once more while the
    // league is closed.
    static Routine AskIfDue(std::string_view timer, bool (*isClosed)());

private:
    static int32_t Until(int32_t utcTime);
};

}  // namespace gh
