#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/base/Math.h"

namespace gh {

// A fixed point of a skeleton, in the space of its object.
struct Bone {
    std::string name;
    Vector2 position;
    float rotation = 0;
    float scale = 1;
};

// What all instances of a skeletal model share.
struct SkeletonData {
    std::vector<std::shared_ptr<const AnimationClip>> animations;
    std::vector<Bone> bones;
    std::vector<std::string> skins;
    std::string startAnimation;  // Plays on track 0 from the start; may be empty.

    std::shared_ptr<const AnimationClip> FindAnimation(std::string_view name) const;
    const Bone* FindBone(std::string_view name) const;
    bool HasSkin(std::string_view name) const;
};

}  // namespace gh
