/*
 * Plays the clips of an object one at a time and poses it through puppet_. Playback advances the
 * head of the playing state, fires the events that are due and then rests, begins the next pass or
 * turns to the queue. During a rest the head lags behind, so CatchUp must add the rested time
 * before the head, the speed of time or the playing clip is touched. default_, playing_ and queue_
 * hold indexes into states_, which have to follow when a state is removed.
 */
#include "engine/animation/Animation.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/PlayedClips.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/World.h"

namespace gh {
namespace {

const TemplateComponent<Animation> registered("clip");

// A number goes before a text, and an event with neither gives an empty argument. The text is
// passed as a view, so the event must outlive the argument.
MethodArgument ArgumentOf(const AnimationEvent& event) {
    if (event.number) return *event.number;
    return event.text.empty() ? MethodArgument() : std::string_view(event.text);
}

}  // namespace

void AnimationState::SetTime(float seconds) {
    // A looping clip of 2 seconds set to 5 starts at 1. The length is tested because fmod by 0
    // gives no number. The flag below makes the next SwitchTo to this state keep the head.
    head_.Seek(*clip_, wrapMode == WrapMode::Loop && Length() > 0 ? std::fmod(seconds, Length()) : seconds);
    timeWasSet_ = true;
}

void AnimationState::AddEvent(AnimationEvent event) {
    // The clip is shared and const, so the event goes into a copy that belongs to this state;
    // other holders of the clip do not see it.
    auto own = std::make_shared<AnimationClip>(*clip_);
    head_.OnEventInserted(own->AddEvent(std::move(event)));
    clip_ = std::move(own);
}

void Animation::AddClip(std::shared_ptr<const AnimationClip> clip, std::string_view name) {
    if (!clip) return;
    AnimationState state;
    state.name_ = name.empty() ? clip->name : name;
    state.clip_ = std::move(clip);
    ApplyWrapMode(state);
    if (AnimationState* old = State(state.name_)) {
        // The new state takes over the index of the old one, so default_ stays valid, but the old
        // clip must first leave the queue and stop playing.
        Stop(state.name_);
        *old = std::move(state);
    } else {
        states_.push_back(std::move(state));
    }
}

void Animation::RemoveClip(std::string_view name) {
    const int removed = IndexOf(name);
    if (removed == kNone) return;
    Stop(name);
    states_.erase(states_.begin() + removed);

    // With 2 removed, 4 becomes 3, 1 stays and 2 becomes kNone. Stop has to run before the
    // erasure, while the indexes still fit.
    const auto renumber = [removed](int& index) { index = index == removed ? kNone : index - (index > removed); };
    renumber(default_);
    renumber(playing_);
    std::ranges::for_each(queue_, renumber);
}

std::span<AnimationState> Animation::States() {
    CatchUp();
    return states_;
}

AnimationState* Animation::State(std::string_view name) {
    CatchUp();
    const int index = IndexOf(name);
    return index == kNone ? nullptr : &states_[index];
}

AnimationState* Animation::DefaultState() {
    CatchUp();
    return default_ == kNone ? nullptr : &states_[default_];
}

void Animation::SetDefaultClip(std::string_view name) {
    default_ = IndexOf(name);
}

void Animation::SetIgnoreTimeScale(bool ignore) {
    // The time rested so far passed under the old setting, so it is added before the switch.
    CatchUp();
    ignoresTimeScale_ = ignore;
}

void Animation::SetWrapMode(WrapMode mode) {
    wrapMode_ = mode;
    for (AnimationState& state : states_) ApplyWrapMode(state);
}

bool Animation::Play() {
    return default_ != kNone && Play(states_[default_].name_);
}

bool Animation::Play(std::string_view name) {
    return PlayQueued(name, QueueMode::PlayNow) != nullptr;
}

AnimationState* Animation::PlayQueued(std::string_view name, QueueMode mode) {
    const int index = IndexToPlay(name);
    if (index == kNone) return nullptr;
    if (mode == QueueMode::PlayNow || playing_ == kNone) {
        queue_.clear();
        SwitchTo(index);
    } else {
        queue_.push_back(index);
    }
    return &states_[index];
}

void Animation::Stop() {
    queue_.clear();
    SwitchTo(kNone);
}

void Animation::Stop(std::string_view name) {
    const int index = IndexOf(name);
    // Leaves the queue first, or PlayNextInQueue could start the same clip again.
    std::erase(queue_, index);
    if (index != kNone && index == playing_) PlayNextInQueue();
}

bool Animation::IsPlaying() const {
    return playing_ != kNone && Object().ActiveInHierarchy();
}

bool Animation::IsPlaying(std::string_view name) const {
    return IsPlaying() && states_[playing_].name_ == name;
}

std::vector<std::string> Animation::TakePlayed() {
    auto& played = PerRun<PlayedClips>();
    const size_t count = std::exchange(played.count, 0);
    std::vector<std::string> names;
    // Oldest first, and no more than the ring still holds: with a ring of 8 and a count of 10, i
    // runs from 2 to 9. The count was set to 0 above, so the next call begins afresh.
    for (size_t i = count - std::min(count, played.ring.size()); i < count; ++i)
        names.push_back(played.ring[i % played.ring.size()]);
    return names;
}

void Animation::OnEnable() {
    if (playAutomatically && playing_ == kNone) Play();
}

void Animation::OnDisable() {
    CatchUp();
    // If the component alone is disabled, the clip stays the playing one, and OnEnable does not
    // start it anew.
    if (!Object().ActiveInHierarchy()) Stop();
}

void Animation::Playback() {
    if (playing_ == kNone) return World::Get().RestPlayback();
    CatchUp();
    const double seconds =
        (ignoresTimeScale_ ? Time::UnscaledDeltaTime() : Time::DeltaTime()) * states_[playing_].speed;
    // Written this way round so that a step that is not a number ends here too, like a paused
    // clock or a speed of 0.
    if (!(seconds > 0)) return;
    states_[playing_].timeWasSet_ = false;
    states_[playing_].head_.Advance(seconds);

    while (FireDueEvents()) {
        // Fetched again in each round, since the handlers of events may have changed the states.
        AnimationState& state = states_[playing_];
        if (!state.head_.IsAtEnd(*state.clip_)) return Rest();
        if (state.wrapMode != WrapMode::Loop) {
            puppet_.Release();
            return PlayNextInQueue();
        }
        if (!state.head_.BeginNextPass(*state.clip_)) return;
    }
}

// Up to the next event, unless its keys do more than pose.
void Animation::Rest() const {
    const AnimationState& state = states_[playing_];
    // Quiet counts in clip time and the rest in world time: 3 quiet seconds at speed 2 make a rest
    // of 1.5. The speed is not 0 here, because Playback returns before that.
    if (!ignoresTimeScale_ && std::ranges::all_of(state.clip_->tracks, &KeyTrack::SetsPose))
        World::Get().RestPlayback(state.head_.Quiet(*state.clip_) / state.speed);
}

void Animation::CatchUp() {
    const double rest = World::Get().RousePlayback(*this);
    if (playing_ == kNone || !(rest > 0)) return;
    // Half a second of rest at speed 2 moves the head by one second.
    states_[playing_].head_.Advance(rest * states_[playing_].speed);
    ShowMoment();
}

void Animation::TakePose() const {
    // Shows the pose as of now without moving the head: the rested time is handed to ShowMoment,
    // and CatchUp can still add it later.
    const double rest = World::Get().RestOf(*this);
    if (playing_ != kNone && rest > 0) ShowMoment(rest);
}

void Animation::Fields(FieldList& field) {
    field("realtime", ignoresTimeScale_);
    field.Copied(playAutomatically);
    field.Copied(states_);
    field.Copied(default_);
    field.Copied(wrapMode_);
}

void Animation::ReadWords(std::span<const TemplateWord> words) {
    if (words.empty()) return;
    const DescribedClip described = DescribedClip::Read(words);
    AddClip(described.clip);
    // The first clip is the default until one that is marked as such replaces it; of several
    // marked ones the last wins.
    if (described.isDefault || default_ == kNone) SetDefaultClip(described.clip->name);
    playAutomatically |= described.playsByItself;
}

int Animation::IndexOf(std::string_view name) const {
    const auto found = std::ranges::find(states_, name, &AnimationState::name_);
    return found == states_.end() ? kNone : static_cast<int>(found - states_.begin());
}

int Animation::IndexToPlay(std::string_view name) const {
    const int index = IndexOf(name);
    if (index == kNone) Missing::Note(Object().Path(), "clip " + std::string(name));
    return index;
}

void Animation::ApplyWrapMode(AnimationState& state) const {
    state.wrapMode = wrapMode_ == WrapMode::Default ? state.clip_->wrapMode : wrapMode_;
}

void Animation::SwitchTo(int index) {
    // Has to come before playing_ changes, as the rested time belongs to the clip that is being
    // left.
    CatchUp();
    if (playing_ != kNone && playing_ != index) {
        states_[playing_].head_ = {};
        states_[playing_].timeWasSet_ = false;
    }
    // Starts from the beginning, also when the same clip is played again, unless SetTime has
    // chosen a place. The exchange makes that choice count once.
    if (index != kNone && !std::exchange(states_[index].timeWasSet_, false)) states_[index].head_ = {};
    playing_ = index;
    // Counts a restart of the same clip too, which playing_ alone would not show to FireDueEvents.
    ++switches_;

    puppet_.Relax();
    if (index == kNone) return puppet_.Release();
    const AnimationState& state = states_[index];
    if (!state.clip_->tracks.empty())  // Or there is nothing to see.
        PlayedClips::Note(state.name_, state.wrapMode == WrapMode::Loop ? " (loop)" : "");
    puppet_.Bind(state.clip_, Object());
    ShowMoment();
}

void Animation::ShowMoment(double rest) const {
    const AnimationState& state = states_[playing_];
    // Relaxes before the new pose is applied, as SwitchTo does before it binds another clip.
    puppet_.Relax();
    puppet_.Apply(state.head_.After(rest * state.speed).Moment(*state.clip_));
}

void Animation::PlayNextInQueue() {
    if (queue_.empty()) return SwitchTo(kNone);
    const int next = queue_.front();
    // Taken out before the switch, so the clip that starts is no longer waiting.
    queue_.erase(queue_.begin());
    SwitchTo(next);
}

// The handlers find all as the keys have it by now. Answers whether the same clip still plays after them.
bool Animation::FireDueEvents() {
    const uint32_t switches = switches_;
    ShowMoment();
    while (switches == switches_ && IsActiveAndEnabled()) {
        // A handler may add or remove clips and so move the states; the reference must not be kept
        // from one round to the next.
        AnimationState& state = states_[playing_];
        const AnimationEvent* event = state.head_.TakeDueEvent(*state.clip_);
        if (!event) return true;
        // The event lies inside the clip. If a handler replaces the clip of this state, for
        // instance through AddEvent, this copy of the pointer keeps the event's name and text
        // alive until SendMessage returns.
        const auto keptForTheHandlers = state.clip_;
        Object().SendMessage(event->name, ArgumentOf(*event));
    }
    return false;
}

}  // namespace gh
