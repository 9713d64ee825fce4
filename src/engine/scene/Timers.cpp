/*
 * Keeps pending calls to component methods, stored by method name, and makes the due ones when a
 * frame reaches CallDue. Cancelling or finishing a timer just clears its target; CallDue erases
 * such entries after its walk, so no position shifts during the walk.
 */
#include "engine/scene/Timers.h"

#include <algorithm>

#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/scene/Component.h"
#include "engine/scene/RoutineScheduler.h"

namespace gh {

bool Timers::Timer::Matches(const Component& component, std::string_view name) const {
    return target.get() == &component && (name.empty() || method == name);
}

void Timers::Add(Component& target, std::string_view method, float delay, std::optional<float> period) {
    timers_.push_back({target, std::string(method), Time::ExactGameTime() + delay, period, Time::FrameCount()});
}

void Timers::Cancel(const Component& target, std::string_view method) {
    for (Timer& timer : timers_) {
        if (timer.Matches(target, method)) timer.target = nullptr;
    }
}

bool Timers::IsWaiting(const Component& target, std::string_view method) const {
    return std::ranges::any_of(timers_, [&](const Timer& timer) { return timer.Matches(target, method); });
}

void Timers::CallDue() {
    if (Time::DeltaTime() == 0) return;
    const double now = Time::ExactGameTime();
    // The walk goes by index because a called method may add timers. Those carry the current
    // frame's number and wait for a later frame, even with a delay of 0.
    for (size_t i = 0; i < timers_.size(); ++i) {
        Timer& timer = timers_[i];
        Component* target = timer.target;
        if (!target || timer.addedInFrame == Time::FrameCount() || now < timer.due - kClockTolerance) continue;

        if (!timer.period) {
            // Cleared before the call, so IsWaiting no longer counts this timer inside the method.
            timer.target = nullptr;
        } else {
            // A repeating call keeps its beat, but the beats that a long frame swallowed are dropped.
            timer.due += *timer.period;
            // With period 1 and due 10, a frame at 10.2 sets 11, but one at 13.5 sets 14.5.
            if (timer.due <= now) timer.due = now + *timer.period;
        }
        calling_ = timer.method;  // The call may add timers and so move this one.
        if (!target->CallMethod(calling_)) Missing::Note(target->Object().Path(), "method " + calling_);
    }
    std::erase_if(timers_, [](const Timer& timer) { return !timer.target; });
}

}  // namespace gh
