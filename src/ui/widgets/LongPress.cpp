/*
 * Times a press from two sides that share one state: Follow takes the events and starts or ends
 * it, Advance adds up frame time and fires it.
 */
#include "ui/widgets/LongPress.h"

#include "engine/base/Time.h"
#include "engine/controls/POINTER_INFO.h"

namespace gh {

bool LongPress::Follow(const POINTER_INFO& pointer) {
    constexpr float kMostPixels = 10;
    // Must be read before the branches below, since the lift that ends a fired press also resets
    // the state.
    const bool isTap = pointer.IsTap() && state_ != State::Fired;
    const Vector2 way = pointer.point - pointer.pressPoint;
    const bool hasStrayed =
        pointer.event == PointerEvent::DRAG && way.x * way.x + way.y * way.y > kMostPixels * kMostPixels;

    if (pointer.event == PointerEvent::PRESS) {
        state_ = State::Held;
        seconds_ = 0;
    } else if (pointer.IsLift() || pointer.event == PointerEvent::MOVE_OFF || (hasStrayed && state_ == State::Held)) {
        End();
    }
    return isTap;
}

bool LongPress::Advance() {
    constexpr float kLongSeconds = 0.8f;
    // A fired press is no longer Held, so the frames after it answer false.
    if (state_ != State::Held) return false;
    seconds_ += Time::DeltaTime();
    if (seconds_ > kLongSeconds) state_ = State::Fired;
    return state_ == State::Fired;
}

}  // namespace gh
