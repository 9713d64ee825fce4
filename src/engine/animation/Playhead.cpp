/*
 * Keeps a time in a clip and the index of the next event; the clip itself is handed in with each
 * call. In a frame the caller advances, takes due events until none is given, and at the end
 * begins the next pass.
 */
#include "engine/animation/Playhead.h"

#include <algorithm>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/RoutineScheduler.h"

namespace gh {
namespace {

// A loop of next to no length, or at a wild speed, must not hold the frame up.
constexpr double kMostPassesInAFrame = 100;

}  // namespace

float Playhead::Moment(const AnimationClip& clip) const {
    return IsAtEnd(clip) ? clip.length : static_cast<float>(time_);
}

void Playhead::Seek(const AnimationClip& clip, double time) {
    time_ = time > 0 ? time : 0;
    const auto events = clip.Events();
    // Events beyond the length count as lying at the end. In a clip of 2 seconds, a seek to 5
    // leaves those from 2 on still due.
    const float from = std::min<float>(time_, clip.length);
    nextEvent_ = std::ranges::lower_bound(events, from, {}, &AnimationEvent::time) - events.begin();
}

void Playhead::Advance(double seconds) {
    if (seconds > 0) time_ += seconds;
}

Playhead Playhead::After(double seconds) const {
    Playhead later = *this;
    later.Advance(seconds);
    return later;
}

const AnimationEvent* Playhead::TakeDueEvent(const AnimationClip& clip) {
    const auto events = clip.Events();
    if (nextEvent_ >= events.size()) return nullptr;
    return std::min(events[nextEvent_].time, clip.length) <= time_ + kClockTolerance ? &events[nextEvent_++] : nullptr;
}

bool Playhead::IsAtEnd(const AnimationClip& clip) const {
    return clip.length <= time_ + kClockTolerance;
}

double Playhead::Quiet(const AnimationClip& clip) const {
    const auto events = clip.Events();
    const float next = nextEvent_ < events.size() ? std::min(events[nextEvent_].time, clip.length) : clip.length;
    // TakeDueEvent and IsAtEnd answer one tolerance early, so this stops short of that.
    return next - time_ - 2 * kClockTolerance;
}

bool Playhead::BeginNextPass(const AnimationClip& clip) {
    const bool keepsUp = clip.length > kClockTolerance && time_ < clip.length * kMostPassesInAFrame;
    // IsAtEnd can hold just before the length, hence the floor of 0.
    time_ = keepsUp ? std::max(time_ - clip.length, 0.0) : 0;
    nextEvent_ = 0;
    return keepsUp;
}

void Playhead::OnEventInserted(size_t place) {
    // Otherwise the event taken last would be handed out again.
    if (place < nextEvent_) ++nextEvent_;
}

}  // namespace gh
