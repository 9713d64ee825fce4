#include "play/SleepWatch.h"

#include <ctime>

#include "engine/base/Time.h"

namespace gh {
namespace {

double SecondsOf(clockid_t clock) {
    std::timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

double SecondsAsleep() {
    return SecondsOf(CLOCK_BOOTTIME) - SecondsOf(CLOCK_MONOTONIC);
}

}  // namespace

SleepWatch::SleepWatch() : known_(SecondsAsleep()) {}

void SleepWatch::CatchUp() {
    constexpr double kShortest = 1;  // The clocks are read one after the other.
    const double slept = SecondsAsleep() - known_;
    if (slept < kShortest) return;
    known_ += slept;
    Time::SkipRealtime(slept);
}

}  // namespace gh
