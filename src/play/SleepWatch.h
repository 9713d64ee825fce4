#pragma once

#include <ctime>

#include "engine/base/Time.h"

namespace gh {

// The machine's clocks stand still while it sleeps, but the servers' time goes on.
class SleepWatch {
public:
    // Lets the game catch up with the sleep since the last call, as with any time in the background.
    void CatchUp() {
        constexpr double kShortest = 1;  // The clocks are read one after the other.
        const double slept = Slept() - known_;
        if (slept < kShortest) return;
        known_ += slept;
        Time::SkipRealtime(slept);
    }

private:
    static double Slept() { return Seconds(CLOCK_BOOTTIME) - Seconds(CLOCK_MONOTONIC); }
    static double Seconds(clockid_t clock) {
        std::timespec time{};
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    }

    double known_ = Slept();
};

}  // namespace gh
