#include "engine/base/Time.h"

#include <algorithm>
#include <chrono>
#include <optional>

#include "engine/base/PerRun.h"

namespace gh::Time {
namespace {

struct Clocks {
    double game = 0, real = 0, played = 0, shared = 0;
    float delta = 0, unscaledDelta = 0, scale = 1;
    int64_t frames = 0;
    bool framesRunAhead = false;
    std::optional<double> wallClockAtStart;
};

Clocks clocks;
const ResetAtRunEnd resetTime(clocks);

}  // namespace

float DeltaTime() {
    return clocks.delta;
}

float UnscaledDeltaTime() {
    return clocks.unscaledDelta;
}

float RealtimeSinceStartup() {
    return static_cast<float>(clocks.real);
}

int64_t FrameCount() {
    return clocks.frames;
}

double ExactGameTime() {
    return clocks.game;
}

double ExactRealtime() {
    return clocks.real;
}

double TimePlayed() {
    return clocks.played;
}

float TimeScale() {
    return clocks.scale;
}

void SetTimeScale(float scale) {
    clocks.scale = std::max(0.f, scale);
}

double SharedTime() {
    return clocks.shared;
}

void LetFramesRunAhead() {
    clocks.framesRunAhead = true;
}

int64_t WallClock() {
    if (clocks.wallClockAtStart) return static_cast<int64_t>(*clocks.wallClockAtStart + clocks.shared + 1e-5);
    return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
}

void SetWallClock(int64_t secondsSince1970) {
    clocks.wallClockAtStart = static_cast<double>(secondsSince1970) - clocks.shared;
}

void SkipRealtime(double seconds) {
    clocks.real += seconds;
    clocks.shared += seconds;
}

void Advance(double realSeconds) {
    ++clocks.frames;
    clocks.real += realSeconds;
    clocks.played += realSeconds;
    if (!clocks.framesRunAhead) clocks.shared += realSeconds;
    clocks.game += realSeconds * clocks.scale;
    clocks.unscaledDelta = static_cast<float>(realSeconds);
    clocks.delta = static_cast<float>(realSeconds * clocks.scale);
}

}  // namespace gh::Time
