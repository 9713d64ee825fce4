/*
 * Steps through named pictures by elapsed game time. PlayAnimation sets the index and rouses
 * playback, Playback picks the frame for the time so far, and Finish applies the end action. Once
 * nothing plays, the next Playback puts itself to rest, so a new start has to rouse it again.
 */
#include "engine/controls/PackedSprite.h"

#include <algorithm>

#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/World.h"

namespace gh {
namespace {

const TemplateComponent<PackedSprite> registered("packed");

}  // namespace

void PackedSprite::PlayAnimation(int index) {
    if (index < 0 || index >= std::ssize(animations) || animations[index].frames.empty()) {
        // A bad index or an empty animation is noted, and whatever was playing goes on.
        return Missing::Note(Object().Path(), "frame animation " + std::to_string(index));
    }
    playing_ = index;
    World::Get().RousePlayback(*this);
    seconds_ = 0;
    hidden = false;
    picture = animations[index].frames.front();
}

void PackedSprite::StopAnimation() {
    // kNone is the largest size_t, so this check also covers a sprite that is not playing.
    if (playing_ < animations.size() && animations[playing_].endAction == FrameAnimation::EndAction::Hide)
        hidden = true;
    playing_ = kNone;
}

void PackedSprite::Start() {
    // An animation that was started before Start is not cut short.
    if (playOnStart && !IsAnimating()) PlayAnimation(0);
}

void PackedSprite::Playback() {
    if (playing_ == kNone) return World::Get().RestPlayback();
    // The animations are public and may have changed since the start, so the index and frames are
    // checked before use.
    if (playing_ >= animations.size() || animations[playing_].frames.empty()) return StopAnimation();
    const FrameAnimation& animation = animations[playing_];
    seconds_ += Time::DeltaTime();

    const int shown = std::max(FloorToInt(seconds_ * animation.framesPerSecond), 0);
    const int count = static_cast<int>(animation.frames.size());
    // Three frames at 12 per second give shown = 3 after 0.25 seconds. That is one full pass,
    // which exceeds a loopCount of 0 and ends the animation; with loopCount 1 it shows frame 3 % 3
    // = 0 and goes on.
    if (animation.loopCount != FrameAnimation::kEndless && shown / count > animation.loopCount) {
        return Finish(animation);
    }
    picture = animation.frames[shown % count];
}

void PackedSprite::Finish(const FrameAnimation& animation) {
    using enum FrameAnimation::EndAction;
    // Repeat starts over with the time at zero, so it goes on until something stops it.
    if (animation.endAction == Repeat) return PlayAnimation(static_cast<int>(playing_));
    StopAnimation();
    // Set after stopping, so a sprite that was hidden at its end also holds its last frame.
    picture = animation.endAction == ShowFirstFrame ? animation.frames.front() : animation.frames.back();
}

void PackedSprite::Fields(FieldList& field) {
    Sprite::Fields(field);
    field("playOnStart", playOnStart);
    field.Copied(animations);
}

bool PackedSprite::ReadWord(const TemplateWord& word) {
    if (word.key == "frames") {
        std::vector<std::string>& frames = animations.emplace_back().frames;
        ReadValue(word.value, frames);
        // The sprite has a picture before anything plays, unless one was already given.
        if (picture.empty() && !frames.empty()) picture = frames.front();
    } else if (word.key == "fps" && !animations.empty()) {
        ReadValue(word.value, animations.back().framesPerSecond);
    } else if (word.key == "loops" && !animations.empty()) {
        ReadValue(word.value, animations.back().loopCount);
    } else if (word.Is("hideAtEnd") && !animations.empty()) {
        animations.back().endAction = FrameAnimation::EndAction::Hide;
    } else {
        // Reached also by fps, loops and hideAtEnd ahead of the first frames word, as there is no
        // animation yet to apply them to.
        return Sprite::ReadWord(word);
    }
    return true;
}

}  // namespace gh
