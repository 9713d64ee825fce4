/*
 * Works out the value of a timed event and stores it in the event's row.
 */
#include "data/schema/EventRows.h"

#include "core/UtilTime.h"

namespace gh {

int64_t TimeEventProtocol::StringToTimeStamp(std::string_view timeStr) {
    return Util::StringToTimeStamp(timeStr);
}

int32_t TimeEventProtocol::GetProcessedValue(std::string_view name, int64_t currentTimeStamp) {
    TimeEventInfo* event = dic.Find(name);
    if (!event) return -1;
    const int64_t start = StringToTimeStamp(event->start_time);
    const int64_t end = StringToTimeStamp(event->end_time);
    // With start 100 and end 200, set_value applies from 100 through 200 and end_value from 201.
    // The end is tested second so that it overrides the start. A stamp below 1 switches its bound
    // off; before the start the stored value stands.
    if (start >= 1 && currentTimeStamp >= start) event->value = event->set_value;
    if (end >= 1 && currentTimeStamp > end) event->value = event->end_value;
    return event->value;
}

}  // namespace gh
