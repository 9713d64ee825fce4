#pragma once

#include <cstdint>

// The clocks. They move only when a frame is stepped, so whoever steps the frames owns the time.
namespace gh::Time {

float DeltaTime();          // Seconds of this frame times the time scale that held when it began.
float UnscaledDeltaTime();  // Real seconds of this frame.
float RealtimeSinceStartup();
int64_t FrameCount();

// Without the coarse steps that a float takes after a day.
double ExactGameTime();  // The sum of all frame times; stands still at time scale 0.
double ExactRealtime();
double TimePlayed();  // Real time without what has passed outside the frames.

float TimeScale();
void SetTimeScale(float scale);

// Real time as it passes for the servers too. From the call on, that is only what passes outside the frames: on the
// terminal a fight's minutes pass at once, and for the player alone. So no show measures its pauses by this clock.
double SharedTime();
void LetFramesRunAhead();

// The device's clock in seconds since 1970 UTC. Once set, it follows the shared time instead of the machine's clock.
int64_t WallClock();
void SetWallClock(int64_t secondsSince1970);

// Real time that passes outside any frame, as while the application is paused.
void SkipRealtime(double seconds);

// Starts the next frame's time. StepFrame calls it.
void Advance(double realSeconds);

}  // namespace gh::Time
