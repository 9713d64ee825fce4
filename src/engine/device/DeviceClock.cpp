#include "engine/device/DeviceClock.h"

#include <ctime>

#include "engine/base/Time.h"
#include "engine/io/Settings.h"

namespace gh::DeviceClock {
namespace {

int64_t MachineOffset(std::time_t utc) {
    std::tm local{};
    return localtime_r(&utc, &local) ? local.tm_gmtoff : 0;
}

}  // namespace

DateTime Now() {
    const int64_t utc = Time::WallClock();
    const auto zone = Settings::Find("time-zone");
    return DateTime::FromStamp(utc + (zone ? ZoneOffset(*zone, utc).value_or(0) : MachineOffset(utc)));
}

}  // namespace gh::DeviceClock
