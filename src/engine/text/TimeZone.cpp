/*
 * Finds the offset from UTC, in seconds, that a named time zone has at one instant; an empty or
 * unknown name gives no value.
 */
#include <date/tz.h>

#include "engine/text/DateTime.h"

namespace gh {

std::optional<int32_t> ZoneOffset(std::string_view zoneName, int64_t utcStamp) {
    if (zoneName.empty()) return {};
    const date::sys_seconds instant(std::chrono::seconds(DateTime::FromStamp(utcStamp).Stamp()));
    try {
        return int32_t(date::locate_zone(std::string(zoneName))->get_info(instant).offset.count());
    } catch (const std::runtime_error&) {
        return {};
    }
}

}  // namespace gh
