#include "core/TimeDealer.h"

#include "engine/base/Math.h"
#include "engine/base/Time.h"

namespace gh {

void TimeDealer::SetTime(int32_t hour, int32_t minuate, int32_t second) {
    alltime = CalcTotalSecond(hour, minuate, second);
    allSmallTime = alltime;
}

void TimeDealer::TimeStartServer(int32_t start_time, int32_t /*complete_time*/, int32_t restart_time) {
    StartAfter(restart_time - start_time);
}

void TimeDealer::StartAfter(int32_t elapsed) {
    const float now = Time::RealtimeSinceStartup();
    startTime = FloorToInt(now) - elapsed;
    startSmallTime = now - elapsed;
    currentTime = alltime - elapsed;
    currentSmallTime = allSmallTime - elapsed;
    state = TIME_STARTED;
}

TimeDealer::TIME_DEALER_STATE TimeDealer::TimeUpdate() {
    if (state != TIME_STARTED) return state;
    const float now = Time::RealtimeSinceStartup();
    currentSmallTime = allSmallTime - (now - startSmallTime);
    currentTime = alltime - (FloorToInt(now) - startTime);
    currentHour = GetHour(currentTime);
    currentMinuate = GetMinuate(currentTime);
    currentSecond = GetSecond(currentTime);
    if (currentTime <= 0) TimeFinish();
    return state;
}

void TimeDealer::TimeFinish() {
    FullTime();
    state = TIME_FINISHED;
    startSmallTime = 0;
    startTime = currentTime = 0;
}

void TimeDealer::FullTime() {
    currentHour = currentMinuate = currentSecond = 0;
    currentSmallTime = 0;
}

}  // namespace gh
