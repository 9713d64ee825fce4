/*
 * Runs the hour and minute wheels with which a time is picked. Setting a time shifts server
 * seconds to the device's clock and splits them over the wheels; reading adds the wheels up and
 * shifts back. Each wheel turns on its own, without carrying into the other.
 */
#include "player/screens/OptionLimitTimer.h"

#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "player/screens/OptionPushSettingPopupState.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

using enum OptionPushTimer::TIMER_TYPE;

constexpr int32_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
// The limits are exclusive: hours run from 0 to 23 and minutes from 0 to 50 in tens.
constexpr int32_t _maxHour = 24, _maxMin = 60, _addHour = 1, _addMin = 10;

struct Wheel {
    int32_t step, limit, unitSeconds;
};

constexpr Wheel WheelOf(OptionPushTimer::TIMER_TYPE type) {
    return type == HOUR ? Wheel{_addHour, _maxHour, kHour} : Wheel{_addMin, _maxMin, kMinute};
}

}  // namespace

// --- A wheel

OptionPushTimer::OptionPushTimer(GameObject& wheel, TIMER_TYPE type)
    : _textTime(&wheel.Get<SpriteText>("Time_Background/Text_Hour")), _type(type) {
    ObjectPart(wheel).BindClick("Button_Up", {this, &OptionPushTimer::OnUp});
    ObjectPart(wheel).BindClick("Button_Down", {this, &OptionPushTimer::OnDown});
}

void OptionPushTimer::SetTime(int32_t hoursOrMinutes) {
    // The number is taken as it is, without a range check; the wheel's buttons and IntoOneDay keep
    // it in bounds.
    _currentTime = hoursOrMinutes;
    _textTime->SetText(Format("{0:00}", _currentTime));
}

int32_t OptionPushTimer::GetTime() const {
    return _currentTime * WheelOf(_type).unitSeconds;
}

void OptionPushTimer::OnUp() {
    const Wheel wheel = WheelOf(_type);
    const int32_t next = _currentTime + wheel.step;
    // At 50 minutes the next step is 60, which is not below the limit, so the wheel returns to 0.
    SetTime(next < wheel.limit ? next : 0);
}

void OptionPushTimer::OnDown() {
    const Wheel wheel = WheelOf(_type);
    const int32_t next = _currentTime - wheel.step;
    // From 0 minutes a step down gives -10, so the wheel jumps to 60 - 10 = 50.
    SetTime(next >= 0 ? next : wheel.limit - wheel.step);
}

// --- A picker

OptionLimitTimer::OptionLimitTimer(const GameObject& picker)
    : _hour(picker.Get("Hour_Timer"), HOUR), _min(picker.Get("Minute_Timer"), MIN) {}

void OptionLimitTimer::SetTime(int64_t serverSeconds) {
    const int32_t local = IntoOneDay(serverSeconds + OptionPushSettingPopupState::GetDiffTime(false));
    // 5400 local seconds give 1 hour and 30 minutes. Seconds below a full minute are dropped, and
    // a whole day shows as 24.
    _hour.SetTime(local / kHour);
    _min.SetTime(local % kHour / kMinute);
}

int32_t OptionLimitTimer::GetTime() const {
    return OptionPushSettingPopupState::GetDiffTime(true) + _hour.GetTime() + _min.GetTime();
}

int32_t OptionLimitTimer::IntoOneDay(int64_t seconds) {
    // The remainder of a negative number is negative in C++, so a day is added and the remainder
    // taken again: -3600 becomes 82800, which is 23:00.
    return static_cast<int32_t>(seconds == kDay ? kDay : (seconds % kDay + kDay) % kDay);
}

}  // namespace gh
