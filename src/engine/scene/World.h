#pragma once

#include <array>
#include <deque>
#include <functional>
#include <limits>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/Timers.h"

namespace gh {

// All scene objects of a run and the lists by which a frame steps them. The engine's own; the game reaches it through
// GameObject, Component and Frame.h.
class World {
public:
    static constexpr double kForever = std::numeric_limits<double>::infinity();

    static World& Get();
    World();

    void StepFrame(double realSeconds);
    void AddHook(FramePhase phase, std::function<void()> hook);
    void BroadcastApplicationPause(bool paused);

    // For a tree that is new at its place.
    void Arrive(GameObject& tree);
    std::function<void(GameObject& tree)> onArrival;

    // Runs the hooks that are owed after a change of active or enabled flags.
    void Settle(GameObject& tree);
    void Settle(Component& component);

    // Most clips, particles and sounds are silent most of the time, and little happens while a clip plays. One that
    // finds nothing to do in its Playback may rest, for so many seconds of game time: frames pass it over until then or
    // until it is roused, and then it has its old place in the order.
    void RestPlayback(double seconds = kForever);
    // Both answer the game time of the frames that have passed it over.
    double RousePlayback(Component& component);
    double RestOf(const Component& component) const;

    void DestroyAtEndOfFrame(GameObject& object);
    void DestroyAtEndOfFrame(Component& component);
    void DestroyNow(GameObject& object);
    void DestroyNow(Component& component);

    std::unique_ptr<GameObject> top;  // The parent of all root objects; never handed out.
    SceneId activeScene = kLastingScene;
    RoutineScheduler routines;
    Timers timers;

private:
    struct Alarm {
        double time = 0;
        size_t place = 0;  // Among playbacks_.
    };

    void SetActiveFlags(GameObject& tree, bool parentActive);
    void Wake(Component& component);
    void RunHook(Component& component, void (Component::*hook)());
    void RunHooks(FramePhase phase);
    void RunStarts();
    void RunSteps(const std::vector<Component*>& components, void (Component::*step)());
    void RunPlaybacks();
    void WakePlaybacks();
    void MarkDestroyed(GameObject& tree);
    void SayFarewell(Component& component);
    void ExpireReferences(GameObject& tree);
    void DestroyMarked();
    void FreeDestroyed();
    void Shutdown();

    std::array<std::deque<std::function<void()>>, 4> hooks_;
    std::vector<Component*> toStart_, firstUpdates_, updates_, playbacks_, lateUpdates_;
    std::vector<char> isResting_;   // For each of playbacks_.
    std::vector<Alarm> alarms_;     // A heap, the next one first. Some come too early, which does no harm.
    size_t playingBack_ = 0;        // Those before it have had their turn in this frame.
    double lastFrame_ = 0;          // The game time of the frame before.
    std::vector<Component*> owed_;  // A stack: hooks that are being run may switch further objects.
    std::vector<Ref<GameObject>> markedObjects_;
    std::vector<Ref<Component>> markedComponents_;
    // What is destroyed keeps its memory until the end of the frame, so a handler can destroy its own object.
    std::vector<std::unique_ptr<GameObject>> deadObjects_;
    std::vector<std::unique_ptr<Component>> deadComponents_;
    bool inFrame_ = false;
};

}  // namespace gh
