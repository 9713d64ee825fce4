/*
 * Plays clips on parallel tracks, fires their events and poses the objects that their keys move.
 * Playback steps each track: the current entry advances, due events go to the listeners, and the
 * queue may then put its next entry in place. When the keys do no more than pose the skeleton's
 * own object, playback rests until something is due, and the pose waits for TakePose. Whatever
 * changes the tracks or the time scale must therefore call CatchUp first, so that the rested time
 * reaches the playheads.
 */
#include "engine/animation/SkeletonAnimation.h"

#include <algorithm>

#include "engine/animation/PlayedClips.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/World.h"

namespace gh {
namespace {

const TemplateComponent<SkeletonAnimation> registered("skeleton");

// NAME, then as many as are needed of x, y, rotation and scale.
Bone ReadBone(std::string_view text) {
    const auto entries = ListEntries(text);
    Bone bone;
    const std::array numbers = {&bone.position.x, &bone.position.y, &bone.rotation, &bone.scale};
    if (entries.empty() || entries.size() > numbers.size() + 1) throw FormatError("a bone is NAME,x,y,rotation,scale");
    bone.name = entries.front();
    for (size_t i = 1; i < entries.size(); ++i) ReadValue(entries[i], *numbers[i - 1]);
    return bone;
}

void AddOrReplace(SkeletonData& data, const DescribedClip& described) {
    // A clip of the same name is replaced in its place, so a name occurs once among the clips
    // added here.
    const auto old = std::ranges::find(data.animations, described.clip->name, &AnimationClip::name);
    (old == data.animations.end() ? data.animations.emplace_back() : *old) = described.clip;
    if (described.isDefault) data.startAnimation = described.clip->name;
}

}  // namespace

const SkeletonData& SkeletonAnimation::Data() const {
    static const SkeletonData empty;
    return data_ ? *data_ : empty;
}

const TrackEntry* SkeletonAnimation::SetAnimation(int track, std::string_view name, bool loop) {
    // Made before the track is cleared, so that an unknown name leaves what plays untouched.
    auto entry = NewEntry(name, loop);
    if (!entry) return nullptr;
    ClearTrack(track);
    PlayedClips::Note(entry->Name());
    return &TrackAt(track).current.emplace(std::move(*entry));
}

const TrackEntry* SkeletonAnimation::AddAnimation(int track, std::string_view name, bool loop, float delay) {
    Track& target = TrackAt(track);
    // With nothing to wait for, it starts in this call and not in the next frame.
    if (!target.current && target.queue.empty() && delay <= 0) return SetAnimation(track, name, loop);
    auto entry = NewEntry(name, loop);
    if (!entry) return nullptr;
    // The rest was planned without this entry, whose delay has to be counted frame by frame.
    CatchUp();
    entry->delay_ = delay;
    return &target.queue.emplace_back(std::move(*entry));
}

void SkeletonAnimation::ClearTrack(int track) {
    Track& target = TrackAt(track);
    CatchUp();
    target.current.reset();
    target.queue.clear();
    // A counter also shows a change when the same animation is set again, which a comparison of
    // clips would miss.
    ++target.switches;
}

const TrackEntry* SkeletonAnimation::Current(int track) {
    auto& current = TrackAt(track).current;
    return current ? &*current : nullptr;
}

void SkeletonAnimation::SetTimeScale(float scale) {
    // The time rested so far still counts at the old scale.
    CatchUp();
    timeScale_ = scale;
}

// An owner keeps its place in the list, so that one that subscribes anew during an event does not hear it twice.
void SkeletonAnimation::AddListener(Component& owner, Listener listener) {
    const auto old = std::ranges::find_if(subscriptions_, [&](const auto& other) { return other.owner == &owner; });
    Subscription& place = old == subscriptions_.end() ? subscriptions_.emplace_back() : *old;
    // A new function object, and not a change to the old one, which may be running at this moment.
    place = {owner, std::make_shared<const Listener>(std::move(listener))};
}

void SkeletonAnimation::RemoveListener(const Component& owner) {
    for (Subscription& subscription : subscriptions_) {
        // Emptied but not erased, since FireDueEvents may be going through the list by index.
        // Playback clears it out later.
        if (subscription.owner == &owner) subscription.listener = nullptr;
    }
}

bool SkeletonAnimation::SetSkin(std::string_view name) {
    if (!Data().HasSkin(name)) {
        Missing::Note(Object().Path(), "skin " + std::string(name));
        return false;
    }
    skin_ = name;
    return true;
}

Bounds SkeletonAnimation::LocalBounds() const {
    constexpr Vector2 kUsualSize{140, 140};
    const Vector2 size = size_ == Vector2{} && !picture.empty() ? kUsualSize : size_;
    return {{0, size.y / 2}, {size.x, size.y}};
}

void SkeletonAnimation::Awake() {
    const auto start = Data().FindAnimation(Data().startAnimation);
    // An animation that was set on track 0 before this call is kept.
    if (start && !Current(0)) SetAnimation(0, start->name, start->wrapMode == WrapMode::Loop);
}

void SkeletonAnimation::OnDisable() {
    CatchUp();
}

void SkeletonAnimation::Playback() {
    CatchUp();
    const float seconds = Time::DeltaTime() * timeScale_;
    if (!(seconds > 0)) return;
    // Done before any event fires, while nobody goes through the list.
    std::erase_if(subscriptions_, [](const Subscription& entry) { return !entry.owner || !entry.listener; });
    for (Track& track : tracks_) {
        const bool isEmpty = !track.current && track.queue.empty();
        // Asked again for each track, because a listener on an earlier one may have switched the
        // skeleton off.
        if (!isEmpty && IsActiveAndEnabled()) Step(track, seconds);
    }
    isPoseDue_ = true;
    // Keys that reach other objects or set more than poses must take effect in every frame, so
    // they allow no rest.
    ShowsOnlyPoses() ? Rest() : TakePose();
}

// For the time that it has rested, in which nothing has happened.
void SkeletonAnimation::CatchUp() {
    const double seconds = World::Get().RousePlayback(*this) * timeScale_;
    if (!(seconds > 0)) return;
    isPoseDue_ = true;
    for (Track& track : tracks_) {
        if (track.current) track.current->head_.Advance(seconds);
    }
}

// Until something happens on one of its tracks. What waits in a queue counts the frames.
void SkeletonAnimation::Rest() const {
    double seconds = World::kForever;
    for (const Track& track : tracks_) {
        if (!track.queue.empty()) return;
        // An entry that stands at its end for good sets no limit. With 0.6 seconds of quiet in the
        // clip and a time scale of 2, the rest lasts 0.3 seconds.
        if (track.current && (track.current->loop || !track.current->complete_))
            seconds = std::min(seconds, track.current->head_.Quiet(*track.current->animation_) / timeScale_);
    }
    World::Get().RestPlayback(seconds);
}

bool SkeletonAnimation::ShowsOnlyPoses() const {
    return std::ranges::all_of(tracks_,
                               [](const Track& track) { return !track.current || track.current->isOnlyPose_; });
}

void SkeletonAnimation::TakePose() {
    const double rest = World::Get().RestOf(*this);
    // The flag is cleared in either case. The time of a rest still under way is not yet in the
    // playheads, so it is handed on to be added for this look alone.
    if (std::exchange(isPoseDue_, false) || rest > 0) ShowMoment(rest * timeScale_);
}

// The poses of all tracks add up.
void SkeletonAnimation::ShowMoment(double rest) {
    for (Track& track : tracks_) {
        // All tracks relax before any is applied, or a later one would wipe out what an earlier
        // one has added. It also has to happen while the puppet still knows the objects of its old
        // clip.
        track.puppet.Relax();
        if (!track.current) {
            track.puppet.Release();
        } else if (track.puppet.Clip() != track.current->animation_.get()) {
            track.puppet.Bind(track.current->animation_, Object());
        }
    }
    for (const Track& track : tracks_) {
        // After works on a copy, so looking ahead neither moves the playhead nor passes over an
        // event.
        if (track.current) track.puppet.Apply(track.current->head_.After(rest).Moment(*track.current->animation_));
    }
}

void SkeletonAnimation::Fields(FieldList& field) {
    Renderer::Fields(field);
    field("timeScale", timeScale_);
    field("color", color);
    field("flipX", flipX);
    field("picture", picture);
    field("body", body);
    field("caption", caption);
    field("skin", skin_);
    field.Copied(data_);
    field.Copied(size_);
}

void SkeletonAnimation::ReadWords(std::span<const TemplateWord> words) {
    // Other instances may hold the same data, so the words go into a copy. It takes its place
    // after the last word, and an exception on the way leaves the old data as it was.
    auto data = std::make_shared<SkeletonData>(Data());
    std::vector<TemplateWord> animationWords;
    for (const TemplateWord& word : words) {
        if (const auto size = word.AsSize()) {
            size_ = *size;
        } else if (word.key == "skins") {
            ReadValue(word.value, data->skins);
        } else if (word.key == "bone") {
            data->bones.push_back(ReadBone(word.value));
        } else if (!ReadMaterialWord(word)) {
            animationWords.push_back(word);
        }
    }
    // The words that nothing else has claimed describe one animation together.
    if (!animationWords.empty()) AddOrReplace(*data, DescribedClip::Read(animationWords));
    data_ = std::move(data);
}

SkeletonAnimation::Track& SkeletonAnimation::TrackAt(int track) {
    if (track < 0 || track >= kTracks) throw ArgumentError("a skeleton has no track " + std::to_string(track));
    return tracks_[track];
}

std::optional<TrackEntry> SkeletonAnimation::NewEntry(std::string_view name, bool loop) const {
    TrackEntry entry;
    entry.loop = loop;
    entry.animation_ = Data().FindAnimation(name);
    if (entry.animation_) {
        // An empty path means the skeleton's own object. Events play no part here, as Rest ends
        // before the next one.
        entry.isOnlyPose_ = std::ranges::all_of(
            entry.animation_->tracks, [](const KeyTrack& keys) { return keys.SetsPose() && keys.Path().empty(); });
        return entry;
    }
    Missing::Note(Object().Path(), "animation " + std::string(name));
    return std::nullopt;
}

void SkeletonAnimation::Step(Track& track, float seconds) {
    const uint32_t switches = track.switches;
    // Read before PlayCurrent can mark the entry complete, so the delay after an animation that
    // does not loop begins to count in the frame after its end.
    const bool delayRuns = !track.current || track.current->loop || track.current->complete_;
    const bool passEnded = track.current && PlayCurrent(track, seconds);
    // A listener that has set or cleared the track has already decided what plays, and the queue
    // must not override it.
    if (track.switches != switches || track.queue.empty()) return;

    TrackEntry& next = track.queue.front();
    if (next.delay_ > 0) {
        // With 0.5 to wait and frames of 0.2, the third counted frame lets the entry in.
        if (!delayRuns || (next.delay_ -= seconds) > kClockTolerance) return;
    } else if (track.current && !passEnded) {
        return;
    }
    PlayedClips::Note(next.Name());
    // The new entry starts at 0 and takes its first step in the next frame.
    track.current = std::move(next);
    track.queue.erase(track.queue.begin());
}

// Answers whether the entry has come to the end of a pass, or stands there.
bool SkeletonAnimation::PlayCurrent(Track& track, float seconds) {
    // It goes on answering true, so that an entry queued later without a delay can still follow.
    if (track.current->complete_ && !track.current->loop && track.current->head_.IsAtEnd(*track.current->animation_)) {
        return true;
    }
    track.current->head_.Advance(seconds);
    bool passEnded = false;
    while (FireDueEvents(track)) {
        TrackEntry& entry = *track.current;
        if (!entry.head_.IsAtEnd(*entry.animation_)) break;
        passEnded = entry.complete_ = true;
        const bool givesWay = !track.queue.empty() && track.queue.front().delay_ <= 0;
        // A loop of 0.4 seconds in a frame of 1 second ends two passes and goes on at 0.2 in the
        // third, with the events of each pass fired in turn. If the next entry waits for the end
        // of the pass, no new one begins.
        if (!entry.loop || givesWay || !entry.head_.BeginNextPass(*entry.animation_)) break;
    }
    return passEnded;
}

// Answers whether the same entry still plays after the listeners.
bool SkeletonAnimation::FireDueEvents(Track& track) {
    for (const uint32_t switches = track.switches; switches == track.switches && IsActiveAndEnabled();) {
        const AnimationEvent* event = track.current->head_.TakeDueEvent(*track.current->animation_);
        if (!event) return true;
        // The event lies in the clip, which a listener may release by replacing the entry.
        const auto keptForTheListeners = track.current->animation_;
        // The count is fixed beforehand, so a component that subscribes during the event first
        // hears the next one.
        for (size_t i = 0, count = subscriptions_.size(); i < count; ++i) {
            // The copy keeps the function alive while it runs, even if it removes or replaces
            // itself.
            const auto listener = subscriptions_[i].listener;
            if (listener && subscriptions_[i].owner) Guarded(event->name, [&] { (*listener)(*event); });
        }
    }
    return false;
}

}  // namespace gh
