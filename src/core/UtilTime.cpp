/*
 * Turns stamps into dates and text and moves them between UTC, the server clock and the
 * local-server clock. The present time comes from QFNetwork, and the zones' offsets come from the
 * native bridge, which is asked only when the zone's ID is set. A stamp does not show which clock
 * it is on, so the caller has to know and pick the matching function.
 */
#include "core/UtilTime.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/NativeBridgeInterface.h"

namespace gh::Util {
namespace {

constexpr int64_t kSecondsPerHour = 3600;
constexpr int64_t kSecondsPerDay = 24 * kSecondsPerHour;

// Takes the moment as an argument, because a zone's offset then can differ from the one now.
int64_t LocalOffsetAt(int64_t utc) {
    if (QFServerManager::LocalServerTimeZoneID.empty()) return 0;
    return NativeBridgeInterface::getInstance().getTimeUtcToLocalServer(utc);
}

}  // namespace

int64_t StringToTimeStamp(std::string_view text) {
    const auto date = DateTime::TryParse(text);
    return date ? date->Stamp() : -1;
}

DateTime TimeStampToDateTime(int64_t stamp) {
    return DateTime::FromStamp(stamp);
}

std::string StringFromDateTime(int64_t stamp) {
    return TimeStampToDateTime(stamp).ToString("yyyy-MM-dd H:mm:ss");
}

std::string StringFromDateTimeNotSec(int64_t stamp) {
    return TimeStampToDateTime(stamp).ToString("yyyy-MM-dd");
}

int32_t GetLastDayOfMonth(int64_t stamp) {
    // The month is read after the shift: 31 January 15:00 becomes 1 February, so the answer is
    // February's length.
    const DateTime date = TimeStampToDateTime(stamp).AddSeconds(9 * kSecondsPerHour);
    return DateTime::DaysInMonth(date.Year(), date.Month());
}

int32_t GetRemainTimeToTodayMidnight(int64_t stamp) {
    return static_cast<int32_t>(kSecondsPerDay - TimeStampToDateTime(stamp).SecondOfDay());
}

int64_t TimeStampToTotalDays(int64_t duration) {
    return duration / kSecondsPerDay;
}

int64_t TimeStampToTotalHours(int64_t duration) {
    return duration / kSecondsPerHour;
}

int64_t TimeStampByTimeZone() {
    if (QFServerManager::ServerTimeZoneID.empty()) return 0;
    return NativeBridgeInterface::getInstance().getTimeUtcToServer(QFNetwork::UtcCurrentServerTime());
}

int64_t LocalTimeStampByTimeZone() {
    return LocalOffsetAt(QFNetwork::UtcCurrentServerTime());
}

int64_t QuickServerTime() {
    // Zones change their offset only on the full minute.
    struct KnownOffset {
        // Compared along with the minute, so that a new zone ID takes effect at once and not at
        // the next full minute.
        std::string zone;
        int64_t minute = 0, seconds = 0;
    };
    // Must stay a reference, or the offset stored below would be lost after the call.
    auto& known = PerRun<KnownOffset>();
    const int64_t utc = QFNetwork::UtcCurrentServerTime();
    if (known.minute != utc / 60 || known.zone != QFServerManager::ServerTimeZoneID) {
        known = {QFServerManager::ServerTimeZoneID, utc / 60, TimeStampByTimeZone()};
    }
    return utc + known.seconds;
}

// With that moment's own offset: else an evening would fall on the next day once the summer time has begun.
int64_t OnLocalServerClock(int64_t stamp) {
    // With the server at UTC+9 and the local server at UTC+1, a stamp reading 10:00 becomes 01:00
    // UTC and then 02:00.
    const int64_t utc = stamp - TimeStampByTimeZone();
    return utc + LocalOffsetAt(utc);
}

bool IsTimeStampToTodayMidnight(int64_t stamp) {
    return TimeStampToDateTime(OnLocalServerClock(stamp)).Date() >= QFNetwork::LocalServerDateTimeWithTimeZone().Date();
}

int64_t GetTimestampOfTodayMidnight() {
    const int64_t now = QFNetwork::LocalServerTimeWithTimeZone();
    return now + GetRemainTimeToTodayMidnight(now);
}

int64_t GetLocalTimeOfNextQuarterTimeOrMidNight() {
    // At 10:00 the answer is 16:00; at 20:00 midnight is nearer and wins.
    return std::min(GetTimestampOfTodayMidnight(), QFNetwork::LocalServerTimeWithTimeZone() + kSecondsPerDay / 4);
}

}  // namespace gh::Util
