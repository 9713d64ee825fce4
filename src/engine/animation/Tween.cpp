/*
 * Steps the tweens of a run once a frame. The starting calls append to one list, and the frame
 * hook then works out each value and writes it to a property of the object or hands it to a
 * function. An empty object reference marks a tween as over, whether it was finished, stopped or
 * displaced. Entries are erased after the stepping alone, so callbacks may start and stop tweens
 * freely.
 */
#include "engine/animation/Tween.h"

#include <algorithm>
#include <deque>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/scene/Frame.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/RoutineScheduler.h"

namespace gh::Tween {
namespace {

using Property = Vector3 GameObject::*;

struct Running {
    Ref<GameObject> object;  // None once the tween is over.
    TweenOptions options;
    Property property = nullptr;
    std::function<void(float)> apply;  // Without a property: gets x.
    std::optional<Vector3> from;
    Vector3 goal;
    double time = 0;
    bool begun = false;
};

class Tweens {
public:
    // Callbacks add tweens while one is being stepped, which a deque leaves in its place.
    std::deque<Running> all;

    Tweens() {
        AddFrameHook(FramePhase::Playback, [this] { StepAll(); });
    }

private:
    void StepAll() {
        // Tweens that callbacks add take their first step in the next frame.
        for (size_t i = 0, count = all.size(); i < count; ++i) {
            Running& tween = all[i];
            // The delay stands still too while the object is inactive.
            if (!tween.object || !tween.object->ActiveInHierarchy()) continue;
            if (!Guarded("a tween", [&] { Step(tween); })) tween.object = nullptr;
        }
        std::erase_if(all, [](const Running& tween) { return !tween.object; });
    }

    void Step(Running& tween) {
        const TweenOptions& options = tween.options;
        const float seconds = options.ignoreTimeScale ? Time::UnscaledDeltaTime() : Time::DeltaTime();
        tween.time += seconds;
        // With a delay of 0.5 and a duration of 2, a time of 1.5 makes 1 second played, which is
        // half the way before easing.
        const double played = tween.time - options.delay;
        if (seconds <= 0 || played < 0) return;
        // Has to come before the value is worked out, as it fills in a missing start.
        if (!std::exchange(tween.begun, true) && tween.property) TakeOver(tween);

        // The last step lands exactly on the goal, and a duration of 0 never reaches the division.
        const bool isLast = played + kClockTolerance >= options.duration;
        const Vector3 value =
            isLast ? tween.goal
                   : *tween.from + (tween.goal - *tween.from) * Ease(options.easing, played / options.duration);
        if (tween.property) (*tween.object).*tween.property = value;
        if (tween.apply) tween.apply(value.x);
        // The function just called may have stopped the tween, so the object is tested again here
        // and below.
        if (tween.object && options.onUpdate) options.onUpdate();
        if (!isLast || !tween.object) return;
        // Marked as over before the callback, in which IsRunning then no longer counts it.
        tween.object = nullptr;
        if (options.onComplete) options.onComplete();
    }

    void TakeOver(Running& tween) {
        if (!tween.from) tween.from = (*tween.object).*tween.property;
        for (Running& other : all) {
            // One still in its delay is left alone; it takes over in its own turn when it begins.
            const bool rivals = other.begun && other.object == tween.object && other.property == tween.property;
            if (rivals && &other != &tween) other.object = nullptr;
        }
    }
};

void Start(GameObject& object, Property property, std::optional<Vector3> from, Vector3 goal, TweenOptions options) {
    if (from) object.*property = *from;
    PerRun<Tweens>().all.push_back({object, std::move(options), property, {}, from, goal});
}

}  // namespace

void MoveTo(GameObject& object, Vector3 goal, TweenOptions options) {
    Start(object, &GameObject::localPosition, std::nullopt, goal, std::move(options));
}

void ScaleTo(GameObject& object, Vector3 goal, TweenOptions options) {
    Start(object, &GameObject::localScale, std::nullopt, goal, std::move(options));
}

void Move(GameObject& object, Vector3 from, Vector3 goal, TweenOptions options) {
    Start(object, &GameObject::localPosition, from, goal, std::move(options));
}

void Scale(GameObject& object, Vector3 from, Vector3 goal, TweenOptions options) {
    Start(object, &GameObject::localScale, from, goal, std::move(options));
}

void Value(GameObject& object, float from, float goal, std::function<void(float)> apply, TweenOptions options) {
    // The number travels in x. Its start is always given, so it needs no TakeOver and displaces no
    // other tween.
    PerRun<Tweens>().all.push_back({object, std::move(options), nullptr, std::move(apply), Vector3{from}, {goal}});
}

void StopAll(const GameObject& object) {
    for (Running& tween : PerRun<Tweens>().all) {
        if (tween.object == &object) tween.object = nullptr;
    }
}

bool IsRunning(const GameObject& object) {
    // Tweens still in their delay count as well.
    return std::ranges::any_of(PerRun<Tweens>().all, [&](const Running& tween) { return tween.object == &object; });
}

}  // namespace gh::Tween
