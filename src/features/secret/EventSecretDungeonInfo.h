#pragma once

#include <vector>

#include "features/secret/SecretDungeonInfo.h"

namespace gh {

// An event's secret dungeon. It runs in turns of one length, in each of which everybody attacks once, and ranks the
// players of several servers by their scores.
class EventSecretDungeonInfo : public SecretDungeonInfo {
public:
    struct Schedule {
        int64_t start_time = 0, close_time = 0;
    };

    std::vector<Schedule> schedules;  // Of the turns. One closes as the next begins.
    int64_t event_id = 0;
    int32_t turn = 0;                             // The present one, from 1.
    int32_t turn_period = 0, max_turn_count = 0;  // Seconds; the number of turns.
    bool isSuccess = false;                       // The boss was beaten.

    void SetByJson(JSONRef record) override;
    bool IsEnterable() const override;  // Whatever the time of the turn is.
    bool IsCleared() const override { return boss_hp <= 0 && isSuccess; }
    int32_t MostAttacks() const override { return max_turn_count; }
    int32_t AttacksLeft() const override;  // One in each turn that is not over.

    void SetMaxTurnCount();
    void SetSchedule(int64_t startTime);

    bool IsValidTurnTime() const;  // The present turn runs.
    bool IsLastTurnUsed() const;   // The player has attacked in the last turn.
    int64_t StartTime() const;     // Of the first turn; -1 without a schedule.
    // Of the next turn, and how long until then; -1 while none runs.
    int64_t NextStartTime() const;
    int64_t CurrentTurnRemainTime() const;

    Participant GetByServerAndID(int32_t serverId, int64_t userId) const;  // Or none.
    Participant ReadRanked(JSONRef record);  // The participant of the record's server and user.

private:
    const Schedule* CurrentSchedule() const;
};

}  // namespace gh
