/*
 * Passes the frame functions on to World, so that callers need only Frame.h; setting an arrival
 * listener replaces the one before it.
 */
#include "engine/scene/Frame.h"

#include "engine/scene/World.h"

namespace gh {

void StepFrame(double realSeconds) {
    World::Get().StepFrame(realSeconds);
}

void AddFrameHook(FramePhase phase, std::function<void()> hook) {
    World::Get().AddHook(phase, std::move(hook));
}

void ListenToArrivals(std::function<void(GameObject& tree)> listener) {
    World::Get().onArrival = std::move(listener);
}

void BroadcastApplicationPause(bool paused) {
    World::Get().BroadcastApplicationPause(paused);
}

}  // namespace gh
