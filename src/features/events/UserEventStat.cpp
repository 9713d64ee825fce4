#include "features/events/UserEventStat.h"

#include <algorithm>

#include "core/UtilTimeText.h"
#include "engine/text/DateTime.h"
#include "ui/LocalizedText.h"

namespace gh {

int32_t UserEventStat::GetTimeToDays(int64_t seconds) {
    return seconds < 0 ? 0 : static_cast<int32_t>(std::max<int64_t>(seconds / DateTime::kSecondsPerDay, 1));
}

std::string UserEventStat::GetTimeString(int64_t seconds) {
    return seconds < 0 ? "" : Util::RemainTimeDaysAndTime(static_cast<int32_t>(seconds));
}

std::string UserEventStat::GetTimeString_Ex(int64_t seconds) {
    constexpr int64_t kHour = 3600, kMinute = 60;
    if (seconds < DateTime::kSecondsPerDay) return GetTimeString(seconds);
    return LocalizedText::Get("Common_Days", seconds / DateTime::kSecondsPerDay) + " " +
           LocalizedText::Get("Common_Hours", seconds % DateTime::kSecondsPerDay / kHour) + " " +
           LocalizedText::Get("Common_Minute", seconds % kHour / kMinute);
}

}  // namespace gh
