/*
 * Moves a veil between a colour and its transparent form. Start fills the one fade of the run, a
 * frame hook counts its time up and Veil works out the blend when asked.
 */
#include "engine/animation/ScreenFade.h"

#include <utility>

#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RoutineScheduler.h"

namespace gh::ScreenFade {
namespace {

struct Fade {
    Color from = Color::Clear(), goal = Color::Clear();
    float duration = 0;
    double time = 0;  // Below 0 during the delay.
    bool running = false;
    std::function<void()> onComplete;
};

struct CurrentFade : Fade {
    CurrentFade() {
        AddFrameHook(FramePhase::Playback, [this] { Step(); });
    }

    void Step() {
        if (!running) return;
        time += Time::DeltaTime();
        // With a delay of 0.5 and a duration of 1, the time runs from -0.5 to 1.
        if (time + kClockTolerance < duration) return;
        running = false;
        // Taken out before the call, as the callback may start another fade.
        if (const auto callback = std::exchange(onComplete, {})) callback();
    }
};

}  // namespace

void Start(Color color, Direction direction, float duration, float delay, std::function<void()> onComplete) {
    Fade& fade = PerRun<CurrentFade>();
    fade = {color, color.WithAlpha(0), duration, -delay, true, std::move(onComplete)};
    if (direction == Direction::Out) std::swap(fade.from, fade.goal);
}

bool IsRunning() {
    return PerRun<CurrentFade>().running;
}

Color Veil() {
    const Fade& fade = PerRun<CurrentFade>();
    // After the end the goal stays: transparent after In, the full colour after Out.
    if (!fade.running) return fade.goal;
    return fade.time > 0 ? Lerp(fade.from, fade.goal, fade.time / fade.duration) : fade.from;
}

}  // namespace gh::ScreenFade
