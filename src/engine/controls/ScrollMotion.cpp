/*
 * Turns finger steps and real time into offsets along one axis. Drag builds up a smoothed speed,
 * Coast spends it frame by frame, and RestingOffset foretells from it where the content would
 * stop. Only the speed is kept here; the caller passes in the current offset and applies the
 * result.
 */
#include "engine/controls/ScrollMotion.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"

namespace gh {
namespace {

constexpr float kLeastSpeed = 20;
constexpr float kFrictionPerDeceleration = 10;
constexpr float kLeastFriction = 0.1f;
constexpr float kReturnRate = 12;  // From past an end, a second.
constexpr float kCloseEnough = 0.5f;
constexpr float kFollowPastEnd = 0.5f;
// How much of the speed is kept from the frames before: less when the finger rests.
constexpr float kSpeedKeptMoving = 0.5f;
constexpr float kSpeedKeptResting = 0.4f;

// Negative before 0, positive beyond the limit, 0 between. The limit must not be negative, as
// std::clamp requires.
float PastEnd(float offset, float limit) {
    return offset - std::clamp(offset, 0.f, limit);
}

// The lower bound keeps RestingOffset from dividing by 0.
float Friction(float deceleration) {
    return std::max(deceleration * kFrictionPerDeceleration, kLeastFriction);
}

}  // namespace

float ScrollMotion::Drag(float offset, float step, float limit, float window) {
    if (const float seconds = Time::UnscaledDeltaTime(); seconds > 0) {
        speed_ = std::lerp(step / seconds, speed_, step == 0 ? kSpeedKeptResting : kSpeedKeptMoving);
    }
    const float before = PastEnd(offset, limit), after = PastEnd(offset + step, limit);
    const float pulled = before * after > 0 ? std::abs(before) : 0;
    // Steps within the range or back towards it follow the finger fully.
    if (std::abs(after) <= pulled) return offset + step;

    const float room = std::max(window - pulled, 0.f);
    // With a window of 400, a step of 40 from the end adds 20, and the next one only 19, as 380 of
    // room are left.
    const float gain = room > 0 ? std::min((std::abs(after) - pulled) * kFollowPastEnd * room / window, room) : 0;
    return (after < 0 ? 0 : limit) + std::copysign(pulled + gain, after);
}

float ScrollMotion::Coast(float offset, float limit, float deceleration) {
    const float seconds = Time::UnscaledDeltaTime();
    if (const float past = PastEnd(offset, limit); past != 0) {
        Stop();
        const float left = past * std::exp(-kReturnRate * seconds);
        return std::clamp(offset, 0.f, limit) + (std::abs(left) < kCloseEnough ? 0 : left);
    }
    speed_ *= std::exp(-Friction(deceleration) * seconds);
    if (std::abs(speed_) < kLeastSpeed) Stop();
    return offset + speed_ * seconds;
}

float ScrollMotion::RestingOffset(float offset, float deceleration) const {
    // The sum of a speed that decays exponentially: 800 at a deceleration of 0.4 has a friction of
    // 4 and runs 200 further.
    return offset + speed_ / Friction(deceleration);
}

}  // namespace gh
