/*
 * Steps the object tree of a run through its frames and calls the component hooks in a fixed
 * order. A change of flags is first written to the whole tree and then settled component by
 * component, which wakes them, enters them in the step lists and switches them on or off.
 * Destruction calls the farewell hooks at once, but memory is kept until FreeDestroyed has cleared
 * the step lists. Hooks may change these lists while they are walked, so the walks go by index.
 */
#include "engine/scene/World.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"

namespace gh {

World& World::Get() {
    return PerRun<World>();
}

World::World() : top(new GameObject("")) {
    top->activeInHierarchy_ = true;
    BeforeRunEnd([this] { Shutdown(); });
}

void World::StepFrame(double realSeconds) {
    if (inFrame_) throw Error("a frame cannot be stepped from inside a frame");
    inFrame_ = true;
    // Taken before the clock advances, because RestOf needs the time of the previous frame.
    lastFrame_ = Time::ExactGameTime();
    playingBack_ = 0;
    Time::Advance(realSeconds);
    RunHooks(FramePhase::Begin);
    RunStarts();
    RunSteps(firstUpdates_, &Component::Update);
    RunHooks(FramePhase::Controls);
    RunSteps(updates_, &Component::Update);
    routines.ResumeDue();
    timers.CallDue();
    RunPlaybacks();
    RunHooks(FramePhase::Playback);
    // A second pass, so that components that began to run since the first one get their Start
    // before this frame's LateUpdate.
    RunStarts();
    RunSteps(lateUpdates_, &Component::LateUpdate);
    routines.ResumeAtEndOfFrame();
    DestroyMarked();
    FreeDestroyed();
    RunHooks(FramePhase::End);
    inFrame_ = false;
}

void World::AddHook(FramePhase phase, std::function<void()> hook) {
    hooks_[static_cast<size_t>(phase)].push_back(std::move(hook));
}

void World::BroadcastApplicationPause(bool paused) {
    for (Component* component : top->GetComponentsInChildren<Component>()) {
        // The list was gathered before the first handler ran, so an earlier handler may have
        // destroyed this component. Its memory is kept until FreeDestroyed, so the flag can still
        // be read.
        if (component->destroyed_ || !component->awake_) continue;
        Guarded("OnApplicationPause", [&] { component->OnApplicationPause(paused); });
    }
}

void World::RunHooks(FramePhase phase) {
    const auto& hooks = hooks_[static_cast<size_t>(phase)];
    // The count is fixed beforehand, so a hook added by a hook waits for the next run of its
    // phase. Appending to a deque leaves the hook being run in its place.
    for (size_t i = 0, count = hooks.size(); i < count; ++i) Guarded("a frame hook", hooks[i]);
}

void World::RunHook(Component& component, void (Component::*hook)()) {
    try {
        (component.*hook)();
    } catch (const std::exception& error) {
        Log::Exception(error, component.ClassName() + " on " + component.Object().Path());
    }
}

void World::RunStarts() {
    // The size is read anew in each round, so what a Start switches on is started in the same
    // pass. A component that is off by now keeps started_ false, and Settle queues it again when
    // it is switched on.
    for (size_t i = 0; i < toStart_.size(); ++i) {
        Component& component = *toStart_[i];
        if (component.running_ && !std::exchange(component.started_, true)) RunHook(component, &Component::Start);
    }
    toStart_.clear();
}

void World::RunSteps(const std::vector<Component*>& components, void (Component::*step)()) {
    for (size_t i = 0, count = components.size(); i < count; ++i) {
        Component& component = *components[i];
        if (component.running_ && component.started_) RunHook(component, step);
    }
}

void World::RunPlaybacks() {
    WakePlaybacks();
    const size_t count = playbacks_.size();
    // A zero byte marks a component that is awake, so one search skips a whole stretch of resting
    // ones: 1,1,0,1,0 gives places 2 and 4, then npos, which ends the loop. The view is made
    // afresh for each search because a Playback may wake new components and so move the bytes.
    // After the loop playingBack_ stays at npos, and every place counts as having had its turn.
    const auto nextFrom = [&](size_t first) { return std::string_view(isResting_.data(), count).find('\0', first); };
    for (playingBack_ = nextFrom(0); playingBack_ < count; playingBack_ = nextFrom(playingBack_ + 1)) {
        Component& component = *playbacks_[playingBack_];
        if (component.running_ && component.started_) RunHook(component, &Component::Playback);
        if (!component.running_) isResting_[playingBack_] = true;  // Until it is switched on.
    }
}

void World::WakePlaybacks() {
    while (!alarms_.empty() && alarms_.front().time <= Time::ExactGameTime()) {
        isResting_[alarms_.front().place] = false;
        // With std::greater the earliest alarm stands in front; RestPlayback must push with the
        // same order.
        std::ranges::pop_heap(alarms_, std::greater(), &Alarm::time);
        alarms_.pop_back();
    }
}

void World::RestPlayback(double seconds) {
    // The component is the one whose turn it is, so this may be called just from inside a
    // Playback; after the pass playingBack_ is no valid index.
    if (!playbacks_[playingBack_]->running_) return;  // It has been switched off meanwhile, and stands still.
    isResting_[playingBack_] = true;
    playbacks_[playingBack_]->restsSince_ = Time::ExactGameTime();
    if (seconds == kForever) return;
    alarms_.push_back({Time::ExactGameTime() + seconds, playingBack_});
    std::ranges::push_heap(alarms_, std::greater(), &Alarm::time);
}

double World::RousePlayback(Component& component) {
    // Measured first, because the exchange wipes restsSince_, where -1 means that the component
    // does not rest.
    const double rest = RestOf(component);
    if (std::exchange(component.restsSince_, -1) >= 0) isResting_[component.playbackPlace_] = false;
    return rest;
}

double World::RestOf(const Component& component) const {
    if (component.restsSince_ < 0) return 0;
    // For a rest since 5.0, with frames at 6.0 and now 6.5, the answer is 1.5 if its turn has
    // passed. Otherwise it is 1.0, since this frame can still play it.
    const bool hadTurn = component.playbackPlace_ < playingBack_;
    return std::max(0.0, (hadTurn ? Time::ExactGameTime() : lastFrame_) - component.restsSince_);
}

void World::Arrive(GameObject& tree) {
    if (onArrival) onArrival(tree);
    Settle(tree);
}

// All flags of the tree are right before its first hook runs.
void World::Settle(GameObject& tree) {
    // A hook run below may call this function again. The inner call works above its own first and
    // cuts the stack back to it, so the outer range stays whole.
    const size_t first = owed_.size();
    // A tree without a parent, other than top, counts as inactive, so its components are not
    // woken.
    SetActiveFlags(tree, tree.parent_ ? tree.parent_->activeInHierarchy_ : &tree == top.get());
    for (size_t i = first, end = owed_.size(); i < end; ++i) Settle(*owed_[i]);
    owed_.resize(first);
}

void World::SetActiveFlags(GameObject& tree, bool parentActive) {
    const bool active = parentActive && tree.activeSelf_;
    const bool changed = std::exchange(tree.activeInHierarchy_, active) != active;
    // When this flag stays the same, it gives the flags beneath no cause to change. The exception
    // is top, whose flag is already true from the constructor.
    if (!changed && &tree != top.get()) return;
    for (const auto& component : tree.components_) {
        if (!active) routines.StopAll(*component);
        owed_.push_back(component.get());
    }
    for (const auto& child : tree.children_) SetActiveFlags(*child, active);
}

void World::Settle(Component& component) {
    const auto isActive = [&] { return !component.destroyed_ && component.object_->activeInHierarchy_; };
    if (!component.awake_ && isActive()) Wake(component);

    // Asked again, because Awake may have destroyed the component or switched its object off.
    const bool shouldRun = component.enabled_ && isActive();
    // running_ records which hook came last, so OnEnable and OnDisable alternate and settling
    // twice does nothing more.
    if (std::exchange(component.running_, shouldRun) == shouldRun) return;
    if (component.kind_->hasPlayback) isResting_[component.playbackPlace_] = false;
    if (shouldRun && !component.started_) toStart_.push_back(&component);
    RunHook(component, shouldRun ? &Component::OnEnable : &Component::OnDisable);
}

void World::Wake(Component& component) {
    // Set before the hook, so that an Awake that changes flags does not enter the component in the
    // lists twice.
    component.awake_ = true;
    const ComponentKind& kind = *component.kind_;
    if (kind.hasUpdate) (component.UpdatesFirst() ? firstUpdates_ : updates_).push_back(&component);
    if (kind.hasPlayback) {
        component.playbackPlace_ = playbacks_.size();
        playbacks_.push_back(&component);
        isResting_.push_back(false);
    }
    if (kind.hasLateUpdate) lateUpdates_.push_back(&component);
    RunHook(component, &Component::Awake);
}

void World::DestroyAtEndOfFrame(GameObject& object) {
    markedObjects_.emplace_back(object);
}

void World::DestroyAtEndOfFrame(Component& component) {
    markedComponents_.emplace_back(component);
}

// The farewell hooks still find the object in its place, with its children, and references to it still hold.
void World::DestroyNow(GameObject& object) {
    if (object.destroyed_) return;
    if (!object.parent_) throw ArgumentError("the template " + object.name + " cannot be destroyed");
    const size_t first = owed_.size();
    // The whole tree is marked before the first farewell, so a hook that destroys part of it again
    // returns at once and no OnDestroy runs twice.
    MarkDestroyed(object);
    for (size_t i = first, end = owed_.size(); i < end; ++i) SayFarewell(*owed_[i]);
    owed_.resize(first);
    ExpireReferences(object);
    routines.StopOrphans();
    deadObjects_.push_back(object.Detach());
}

void World::DestroyNow(Component& component) {
    if (std::exchange(component.destroyed_, true)) return;
    SayFarewell(component);
    component.ExpireReferences();
    routines.StopOrphans();
    auto& siblings = component.object_->components_;
    const auto place = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
    deadComponents_.push_back(std::move(*place));
    siblings.erase(place);
}

void World::MarkDestroyed(GameObject& tree) {
    tree.destroyed_ = true;
    tree.activeInHierarchy_ = false;
    for (const auto& component : tree.components_) {
        if (!std::exchange(component->destroyed_, true)) owed_.push_back(component.get());
    }
    for (const auto& child : tree.children_) MarkDestroyed(*child);
}

void World::SayFarewell(Component& component) {
    routines.StopAll(component);
    // destroyed_ is set by now, so this can just switch off: a running component gets OnDisable,
    // and one that never woke stays asleep.
    Settle(component);
    if (component.awake_) RunHook(component, &Component::OnDestroy);
}

void World::ExpireReferences(GameObject& tree) {
    // Also covers objects that a farewell hook has put into the tree since MarkDestroyed.
    tree.destroyed_ = true;
    tree.ExpireReferences();
    for (const auto& component : tree.components_) component->ExpireReferences();
    for (const auto& child : tree.children_) ExpireReferences(*child);
}

void World::DestroyMarked() {
    // Farewell hooks may mark more. Each round takes the lists away whole, so new marks go into
    // empty ones and are handled in the next round of the same frame.
    while (!markedObjects_.empty() || !markedComponents_.empty()) {
        for (const auto& component : std::exchange(markedComponents_, {})) {
            if (component) DestroyNow(*component);
        }
        for (const auto& object : std::exchange(markedObjects_, {})) {
            if (object) Guarded("Destroy", [&] { DestroyNow(*object); });
        }
    }
}

void World::FreeDestroyed() {
    routines.Sweep();
    if (deadObjects_.empty() && deadComponents_.empty()) return;
    // These lists hold plain pointers, so the dead must leave them before the memory is released
    // below.
    for (auto* list : {&toStart_, &firstUpdates_, &updates_, &playbacks_, &lateUpdates_}) {
        std::erase_if(*list, [](const Component* component) { return component->destroyed_; });
    }
    // Those that rest look around in the next frame, and go on with their rest.
    isResting_.assign(playbacks_.size(), false);
    // Alarms name places, and the erasure has shifted those.
    alarms_.clear();
    for (size_t place = 0; place < playbacks_.size(); ++place) playbacks_[place]->playbackPlace_ = place;
    // Destructors may destroy further objects; those wait for the next frame.
    const auto objects = std::exchange(deadObjects_, {});
    // Locals go in reverse order, so singly destroyed components are freed before the objects that
    // may have owned them.
    const auto components = std::exchange(deadComponents_, {});
}

// The newest objects go first, so that the application's long-lived roots are there for the hooks of all others.
void World::Shutdown() {
    while (!top->children_.empty()) DestroyNow(*top->children_.back());
    FreeDestroyed();
}

}  // namespace gh
