#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class SpriteText;

// One wheel of a time picker: a number of two digits between an up and a down button. Its buttons know its address.
class OptionPushTimer {
public:
    enum class TIMER_TYPE { HOUR, MIN };

    OptionPushTimer(GameObject& wheel, TIMER_TYPE type);
    OptionPushTimer(const OptionPushTimer&) = delete;
    OptionPushTimer& operator=(const OptionPushTimer&) = delete;

    void SetTime(int32_t hoursOrMinutes);
    int32_t GetTime() const;  // In seconds.

private:
    void OnUp();
    void OnDown();

    Ref<SpriteText> _textTime;
    TIMER_TYPE _type;
    int32_t _currentTime = 0;
};

// A picker for a time of day. It shows the device's clock, but takes and gives seconds of the server's day.
class OptionLimitTimer {
public:
    explicit OptionLimitTimer(const GameObject& picker);

    void SetTime(int64_t serverSeconds);
    int32_t GetTime() const;  // May lie in the day before or after.

    // Adds or takes whole days. Midnight may be 0 or a whole day, and stays as it is.
    static int32_t IntoOneDay(int64_t seconds);

private:
    OptionPushTimer _hour, _min;
};

}  // namespace gh
