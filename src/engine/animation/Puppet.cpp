/*
 * Pairs the tracks of a clip with objects by index. Relax has to come before Apply, which adds to
 * the poses.
 */
#include "engine/animation/Puppet.h"

#include "engine/animation/AnimationClip.h"
#include "engine/scene/GameObject.h"

namespace gh {

void Puppet::Bind(std::shared_ptr<const AnimationClip> clip, GameObject& root) {
    clip_ = std::move(clip);
    objects_.clear();
    for (const KeyTrack& track : clip_->tracks) objects_.emplace_back(root.Find(track.Path()));
}

void Puppet::Release() {
    clip_ = nullptr;
    objects_.clear();
}

void Puppet::Relax() const {
    for (size_t i = 0; i < objects_.size(); ++i) {
        if (objects_[i] && clip_->tracks[i].SetsPose()) objects_[i]->pose = {};
    }
}

void Puppet::Apply(float time) const {
    // This copy keeps the tracks alive when a hook binds another clip or releases this one; the
    // comparison then ends the loop.
    const auto clip = clip_;
    for (size_t i = 0; clip == clip_ && i < objects_.size(); ++i) {
        if (objects_[i]) clip->tracks[i].Apply(*objects_[i], time);
    }
}

}  // namespace gh
