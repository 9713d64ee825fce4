#include <date/tz.h>

#include <map>

#include "engine/text/DateTime.h"

namespace gh {

std::optional<int32_t> ZoneOffset(std::string_view zoneName, int64_t utcStamp) {
    const date::sys_seconds instant(std::chrono::seconds(DateTime::FromStamp(utcStamp).Stamp()));
    // Timers ask every second, and an offset holds for months.
    thread_local std::map<std::string, date::sys_info, std::less<>> periods;
    const auto known = periods.find(zoneName);
    if (known != periods.end() && known->second.begin <= instant && instant < known->second.end)
        return int32_t(known->second.offset.count());
    try {
        const std::string name(zoneName);
        const date::sys_info period = date::locate_zone(name)->get_info(instant);
        periods[name] = period;
        return int32_t(period.offset.count());
    } catch (const std::runtime_error&) {
        return {};
    }
}

}  // namespace gh
