#pragma once

#include <cstdint>

namespace gh::StandIn {

struct Person;

// A week of the arena, the world boss or the world raid. Times are UTC.
struct League {
    int64_t start = 0, end = 0;
    int64_t counted = 0;  // When the last results are settled, and the next league may begin.

    bool IsRunning(int64_t now) const { return start <= now; }

    // The one that runs, or while results are being settled the next.
    static League At(int64_t now);
    static League RaidAt(int64_t now);  // That of the world raid, which begins when the last one ends.

    // On how many of its days somebody has fought by then: on each at the same hour, which is their own.
    int32_t DaysFought(const Person& person, int64_t now) const;
};

}  // namespace gh::StandIn
