#pragma once

#include <cstdint>

namespace gh {

// A countdown in real time, which the game's time scale does not slow.
class TimeDealer {
public:
    enum class TIME_DEALER_STATE : int32_t { TIME_STOPPED, TIME_STARTED, TIME_PAUSED, TIME_FINISHED };
    using enum TIME_DEALER_STATE;

    // The parts of a number of seconds; those of a negative number are negative.
    static constexpr int32_t GetHour(int32_t seconds) { return seconds / 3600; }
    static constexpr int32_t GetMinuate(int32_t seconds) { return seconds % 3600 / 60; }
    static constexpr int32_t GetSecond(int32_t seconds) { return seconds % 60; }
    static constexpr int32_t CalcTotalSecond(int32_t hour, int32_t minuate, int32_t second) {
        return static_cast<int32_t>(hour * int64_t{3600} + minuate * int64_t{60} + second);
    }

    TimeDealer(int32_t hour, int32_t minuate, int32_t second) { SetTime(hour, minuate, second); }
    void SetTime(int32_t hour, int32_t minuate, int32_t second);

    void TimeStart() { StartAfter(0); }
    // Takes up a countdown that began on the server.
    void TimeStartServer(int32_t start_time, int32_t complete_time, int32_t restart_time);
    TIME_DEALER_STATE TimeUpdate();
    // A pause only freezes the values; the time runs on.
    void TimePause() { state = TIME_PAUSED; }
    void TimeUnpause() { state = TIME_STARTED; }
    void TimeFinish();
    // Shows no time left without finishing.
    void FullTime();

    TIME_DEALER_STATE State() const { return state; }
    int32_t AllTime() const { return alltime; }
    float AllSmallTime() const { return allSmallTime; }
    // As of the last TimeUpdate. The small time has fractions of seconds.
    int32_t CurrentTime() const { return currentTime; }
    float CurrentSmallTime() const { return currentSmallTime; }
    int32_t ProcessedTime() const { return alltime - currentTime; }
    int32_t CurrentCooltimeHour() const { return currentHour; }
    int32_t CurrentCooltimeMinuate() const { return currentMinuate; }
    int32_t CurrentCooltimeSecond() const { return currentSecond; }

private:
    void StartAfter(int32_t elapsed);

    TIME_DEALER_STATE state = TIME_STOPPED;
    int32_t alltime = 0, currentTime = 0, startTime = 0;
    int32_t currentHour = 0, currentMinuate = 0, currentSecond = 0;
    float allSmallTime = 0, currentSmallTime = 0, startSmallTime = 0;
};

}  // namespace gh
