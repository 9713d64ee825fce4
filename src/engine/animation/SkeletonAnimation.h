#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Playhead.h"
#include "engine/animation/Puppet.h"
#include "engine/animation/SkeletonData.h"
#include "engine/view/Renderer.h"

namespace gh {

// An animation on a track of a skeleton. One that has played to its end stays there until it is replaced.
class TrackEntry {
public:
    bool loop = false;

    const std::string& Name() const { return animation_->name; }
    float Length() const { return animation_->length; }
    bool IsComplete() const { return complete_; }  // From its first end on, also when it loops.

private:
    friend class SkeletonAnimation;

    std::shared_ptr<const AnimationClip> animation_;
    Playhead head_;
    float delay_ = 0;
    bool complete_ = false;
    bool isOnlyPose_ = false;  // No key does anything but pose the skeleton's own object.
};

// A 2D skeletal model: animations on tracks that run side by side in game time, with events, skins and bones.
// It is drawn as a figure that looks along +x, in the pose that the keys of its animations give.
//
//     Model   skeleton 160x220 picture=🐺 skins=plain,gold bone=Particle_body,0,110
//       +     skeleton idle 1.2 loop auto bob
//       +     skeleton B_attack 0.9 lunge dash1@0.1 skill_object(Row)@0.5
class SkeletonAnimation : public Renderer {
public:
    static constexpr int kTracks = 4;
    using Listener = std::function<void(const AnimationEvent&)>;

    Color color;
    bool flipX = false;
    std::string picture;          // Its sign; a second one is what it holds.
    Color body = Color::Clear();  // Of the coat under a sign that is only a head.
    std::string caption;          // What the figure is called, for the screen in words.

    const SkeletonData& Data() const;
    bool HasAnimation(std::string_view name) const { return Data().FindAnimation(name) != nullptr; }

    // --- Tracks. An animation that the skeleton lacks changes nothing, gives none and is noted as a gap in the
    // template. A pointer to an entry is good until its track changes.

    // From its beginning, in place of what the track plays and has queued.
    const TrackEntry* SetAnimation(int track, std::string_view name, bool loop);
    // Starts `delay` seconds after the entry before it has ended; on an empty track, after the delay alone. A loop
    // gives way after the delay, or without one at the end of its pass.
    const TrackEntry* AddAnimation(int track, std::string_view name, bool loop, float delay = 0);
    void ClearTrack(int track);
    const TrackEntry* Current(int track);
    void SetTimeScale(float scale);  // Of all tracks.

    // --- Events. A component has one listener at most, which goes with it. A listener may do anything.

    void AddListener(Component& owner, Listener listener);
    void RemoveListener(const Component& owner);

    // --- Skins

    const std::string& Skin() const { return skin_; }  // Empty when none is set.
    bool SetSkin(std::string_view name);               // An unknown name changes nothing.
    void ClearSkin() { skin_.clear(); }

    // Puts it into the pose of this moment. Whoever draws it calls this first: most frames of a battle without a window
    // are never seen.
    void TakePose();
    Bounds LocalBounds() const override;  // It stands on its object.
    Color& MainColor() override { return color; }
    void Awake() override;
    void OnDisable() override;
    void Playback() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    struct Track {
        std::optional<TrackEntry> current;
        std::vector<TrackEntry> queue;
        Puppet puppet;
        uint32_t switches = 0;  // Tells whether a listener has changed what plays.
    };
    struct Subscription {
        Ref<Component> owner;
        std::shared_ptr<const Listener> listener;
    };

    Track& TrackAt(int track);
    std::optional<TrackEntry> NewEntry(std::string_view name, bool loop) const;
    bool ShowsOnlyPoses() const;
    void ShowMoment(double rest);
    void CatchUp();
    void Rest() const;
    void Step(Track& track, float seconds);
    bool PlayCurrent(Track& track, float seconds);
    bool FireDueEvents(Track& track);

    std::shared_ptr<const SkeletonData> data_;
    float timeScale_ = 1;
    Vector2 size_;
    std::string skin_;
    std::array<Track, kTracks> tracks_;
    std::vector<Subscription> subscriptions_;
    bool isPoseDue_ = false;
};

}  // namespace gh
