#pragma once

#include <chrono>
#include <ctime>

namespace gh {

// Goes on while the machine sleeps, as the servers' time does. std::chrono::steady_clock stands still then.
struct MachineClock {
    using duration = std::chrono::nanoseconds;
    using rep = duration::rep;
    using period = duration::period;
    using time_point = std::chrono::time_point<MachineClock>;
    static constexpr bool is_steady = true;

    static time_point now() {
        std::timespec time{};
        clock_gettime(CLOCK_BOOTTIME, &time);
        return time_point(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec));
    }
};

}  // namespace gh
