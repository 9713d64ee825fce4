/*
 * Sets clip speeds to the inverse of the time scale, so that the two cancel out. Nothing here
 * watches the scale: speeds change when the object is enabled or when one of the setters is
 * called.
 */
#include "ui/widgets/IgnoreTimeAni.h"

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"

namespace gh {
namespace {

const TemplateComponent<IgnoreTimeAni> registered("IgnoreTimeAni");

void SetRealTimeSpeed(AnimationState* clip, float whileGameStandsStill) {
    if (!clip || clip->Name().empty()) return;
    // At a time scale of 2 the clip gets 0.5, and 2 x 0.5 is real time again. A scale of 0 cannot
    // be divided by, so the caller chooses the speed for it: 1 for default clips, 0 for a clip by
    // name.
    clip->speed = Time::TimeScale() > 0 ? 1 / Time::TimeScale() : whileGameStandsStill;
}

}  // namespace

void IgnoreTimeAni::SetAniSpeedOfAll() {
    GameObject::ForEachInScenes<IgnoreTimeAni>([](IgnoreTimeAni& each) { each.SetAniSpeed(); });
}

void IgnoreTimeAni::SetAniSpeed() {
    for (Animation* animation : animArray) {
        if (animation) SetRealTimeSpeed(animation->DefaultState(), 1);
    }
}

void IgnoreTimeAni::SetAniSpeedByName(std::string_view clipName) {
    for (Animation* animation : animArray) {
        if (animation) SetRealTimeSpeed(animation->State(clipName), 0);
    }
}

void IgnoreTimeAni::Awake() {
    // Must be filled before OnEnable, which sets the speeds of the players in this list.
    Object().ForEachInChildren<Animation>([this](Animation& animation) { animArray.emplace_back(animation); });
}

}  // namespace gh
