#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Playhead.h"
#include "engine/animation/Puppet.h"
#include "engine/scene/Component.h"

namespace gh {

// One clip of one player. Nothing that is set here reaches other players of the same clip.
class AnimationState {
public:
    float speed = 1;
    WrapMode wrapMode = WrapMode::Default;

    const std::string& Name() const { return name_; }
    const AnimationClip& Clip() const { return *clip_; }
    float Length() const { return clip_->length; }
    float Time() const { return static_cast<float>(head_.Time()); }
    // Set just before the clip is played, it is where the clip begins. A loop takes it modulo its length.
    void SetTime(float seconds);
    void AddEvent(AnimationEvent event);

private:
    friend class Animation;

    std::string name_;
    std::shared_ptr<const AnimationClip> clip_;
    Playhead head_;
    bool timeWasSet_ = false;
};

enum class QueueMode { CompleteOthers, PlayNow };

// Plays one of its named clips at a time, in game time, and calls the methods that the clip's events name on the
// components of its object. Those may stop it, play another clip or destroy the object. A disabled player stands still;
// deactivating its object stops it. A clip that has ended leaves all as its last keys say; one that is cut short takes
// its poses back.
//
//     Success   clip LevelUp 0.8 auto OnCompleted@0.8   pop   clip Shine 2 loop Star:spin=0>360
class Animation : public Component {
public:
    bool playAutomatically = false;  // The default clip, whenever the player is switched on.

    void SetIgnoreTimeScale(bool ignore);

    // --- Clips. A pointer to a state is good until the end of the frame, or until a clip is added or removed.

    void AddClip(std::shared_ptr<const AnimationClip> clip, std::string_view name = {});  // Replaces one of that name.
    void RemoveClip(std::string_view name);
    bool HasClip(std::string_view name) const { return IndexOf(name) != kNone; }
    int ClipCount() const { return static_cast<int>(states_.size()); }
    AnimationState* State(std::string_view name);  // None when it is not there.
    std::span<AnimationState> States();

    AnimationState* DefaultState();
    void SetDefaultClip(std::string_view name);  // An unknown name leaves the player without one.

    // Sets the wrap mode of all its clips; Default gives each its own back.
    WrapMode GetWrapMode() const { return wrapMode_; }
    void SetWrapMode(WrapMode mode);

    // --- Playing. A clip that the player lacks changes nothing and is noted as a gap in the template.

    // From the beginning, in place of whatever plays or is queued.
    bool Play();
    bool Play(std::string_view name);
    // Clips are not mixed: the new clip takes over at once.
    bool CrossFade(std::string_view name, float /*seconds*/ = 0.3f) { return Play(name); }
    // A queued clip counts as playing only once it starts. Behind a loop it never does.
    AnimationState* PlayQueued(std::string_view name, QueueMode mode = QueueMode::CompleteOthers);
    // Events that were not reached do not fire.
    void Stop();
    void Stop(std::string_view name);

    // Still true during the events at a clip's end; never on an inactive object.
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;

    // What all players and skeletons have begun to show since the last call, in order; the newest few hundred at most.
    // A player's clip that goes round and round says so:  LevelUp, Shine (loop)
    static std::vector<std::string> TakePlayed();

    // Puts all that it moves into the pose of this moment. Whoever draws it calls this first.
    void TakePose() const;
    void OnEnable() override;
    void OnDisable() override;
    void Playback() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    static constexpr int kNone = -1;

    int IndexOf(std::string_view name) const;
    int IndexToPlay(std::string_view name) const;
    void ApplyWrapMode(AnimationState& state) const;
    void SwitchTo(int index);
    void PlayNextInQueue();
    void ShowMoment(double rest = 0) const;
    bool FireDueEvents();
    void Rest() const;
    void CatchUp();

    std::vector<AnimationState> states_;
    std::vector<int> queue_;
    Puppet puppet_;
    int default_ = kNone;
    int playing_ = kNone;
    uint32_t switches_ = 0;  // Tells whether a handler has stopped or started a clip.
    WrapMode wrapMode_ = WrapMode::Default;
    bool ignoresTimeScale_ = false;
};

}  // namespace gh
