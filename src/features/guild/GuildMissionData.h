#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

// The period of the guild's missions. Times are the server's.
class GuildMissionData {
public:
    int32_t mission_done = 0;         // 1 once the guild has finished the bingo,
    int32_t mission_past_done = 0;    // and whether it did in the last period.
    int64_t mission_update_time = 0;  // When the period has begun, and when the next one does.
    int64_t mission_next_update_time = 0;
    std::string mission_past_done_time;

    bool isMissionDone() const { return mission_done == 1; }
    void SetMissionDone() { mission_done = 1; }
    int32_t missionRemainTime() const;  // Seconds; 0 when it is over.

    void Fields(auto&& f) {
        f("mission_done", mission_done), f("mission_past_done", mission_past_done);
        f("mission_update_time", AsDate(mission_update_time));
        f("mission_next_update_time", AsDate(mission_next_update_time));
        f("mission_past_done_time", mission_past_done_time);
    }
};

}  // namespace gh
