#pragma once

#include <functional>

namespace gh {

class GameObject;

inline constexpr double kFrameSeconds = 1.0 / 60;

// Runs one frame that lasts so many real seconds. Within each step, things run in the order in which they woke, started
// or were added; what is added during a step has its first turn in the next frame.
//
//    1. the clocks move
//    2. hooks of FramePhase::Begin: input is taken over, the phone's answers are delivered
//    3. Start of the components that were enabled for the first time
//    4. Update of the application root (Component::UpdatesFirst)
//    5. hooks of FramePhase::Controls: touches reach the controls
//    6. Update of all other components
//    7. routines
//    8. delayed and repeating calls
//    9. Playback of clips, particles and skeletons with their events, then hooks of FramePhase::Playback
//   10. Start of the components that this frame enabled, so that nothing is drawn before it has started
//   11. LateUpdate
//   12. routines that wait for the end of the frame
//   13. the objects marked for destruction go
//   14. hooks of FramePhase::End: what looks and listens finds only what stays
void StepFrame(double realSeconds = kFrameSeconds);

enum class FramePhase { Begin, Controls, Playback, End };

// For services that are no components. The hook runs in every frame for the rest of the run.
void AddFrameHook(FramePhase phase, std::function<void()> hook);

// Hears of every tree that is made, copied or moved to a place, before its components wake there. There is one
// listener.
void ListenToArrivals(std::function<void(GameObject& tree)> listener);

// Calls OnApplicationPause of every component that is awake on an active object.
void BroadcastApplicationPause(bool paused);

}  // namespace gh
