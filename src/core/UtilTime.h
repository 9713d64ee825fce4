#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/text/DateTime.h"

// A stamp counts seconds since 1970 on one of three clocks, all of which follow the game server: UTC, the server
// clock (UTC plus the offset of the server's zone) and the local-server clock (UTC plus that of the local server zone).
// Read as a date, a stamp gives the wall-clock time of its own clock.
namespace gh::Util {

// --- Stamps of any clock
int64_t StringToTimeStamp(std::string_view text);  // -1 for a text that is no date
DateTime TimeStampToDateTime(int64_t stamp);
std::string StringFromDateTime(int64_t stamp);        // "2020-03-04 5:06:07"
std::string StringFromDateTimeNotSec(int64_t stamp);  // "2020-03-04"
int32_t GetLastDayOfMonth(int64_t stamp);             // of the month that holds the stamp plus nine hours
int32_t GetRemainTimeToTodayMidnight(int64_t stamp);  // A whole day at midnight itself.

// --- Durations, cut toward zero
int64_t TimeStampToTotalDays(int64_t duration);
int64_t TimeStampToTotalHours(int64_t duration);

// --- The zones' offsets at this moment, summer time included; 0 while the zone is not known
int64_t TimeStampByTimeZone();
int64_t LocalTimeStampByTimeZone();
// The server's time in its zone, for what is asked many times a frame: the phone is asked only once a minute.
int64_t QuickServerTime();

// --- The local-server clock, which is the player's
// The same moment for a stamp of the server clock, on which all dates of replies are told.
int64_t OnLocalServerClock(int64_t stamp);
// Whether a stamp of the server clock falls on this day or a later one.
bool IsTimeStampToTodayMidnight(int64_t stamp);
// These answer stamps of the local-server clock: the coming midnight, and the earlier of that and six hours from now.
int64_t GetTimestampOfTodayMidnight();
int64_t GetLocalTimeOfNextQuarterTimeOrMidNight();

}  // namespace gh::Util
