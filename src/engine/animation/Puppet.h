#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ref.h"

namespace gh {

class AnimationClip;
class GameObject;

// The objects that the keys of a playing clip move. They are looked up once, when the clip begins.
class Puppet {
public:
    // In place of the last clip, whose objects stay as they are. A path that leads nowhere is noted as a gap.
    void Bind(std::shared_ptr<const AnimationClip> clip, GameObject& root);
    void Release();
    const AnimationClip* Clip() const { return clip_.get(); }

    // Takes back the poses that the clip has given.
    void Relax() const;
    // Adds the poses of that moment, and sets all else that has keys. Switching an object on or off runs its hooks;
    // when those bind another clip, the rest is left out.
    void Apply(float time) const;

private:
    std::shared_ptr<const AnimationClip> clip_;
    std::vector<Ref<GameObject>> objects_;  // One for each track.
};

}  // namespace gh
