#pragma once

#include <functional>

#include "engine/animation/Easing.h"
#include "engine/base/Math.h"

namespace gh {

class GameObject;

struct TweenOptions {
    float duration = 1;
    float delay = 0;
    Easing easing = Easing::Linear;
    bool ignoreTimeScale = false;
    std::function<void()> onUpdate;    // After every step, the last included.
    std::function<void()> onComplete;  // Not when the tween is stopped. Never inside the starting call.
};

// Changes a value over time. A tween belongs to an object: it rests while that is inactive and ends with it.
//
//     Tween::Scale(icon, Vector3{}, icon.localScale, {.duration = 0.5f, .delay = 0.25f, .easing = Easing::OutBack});
namespace Tween {

// In local space, from the value that the object has when the delay is over. From then on the tween takes the place of
// the object's earlier one of the same kind.
void MoveTo(GameObject& object, Vector3 goal, TweenOptions options);
void ScaleTo(GameObject& object, Vector3 goal, TweenOptions options);
// The same from a given value, which the object takes at once.
void Move(GameObject& object, Vector3 from, Vector3 goal, TweenOptions options);
void Scale(GameObject& object, Vector3 from, Vector3 goal, TweenOptions options);

void Value(GameObject& object, float from, float goal, std::function<void(float)> apply, TweenOptions options);

void StopAll(const GameObject& object);  // Values stay as they are.
bool IsRunning(const GameObject& object);

}  // namespace Tween
}  // namespace gh
