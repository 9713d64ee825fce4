/*
 * Finds clips, bones and skins by exact name, going from first to last, so the earlier of two
 * equal names wins.
 */
#include "engine/animation/SkeletonData.h"

#include <algorithm>

namespace gh {

std::shared_ptr<const AnimationClip> SkeletonData::FindAnimation(std::string_view name) const {
    const auto found = std::ranges::find(animations, name, &AnimationClip::name);
    return found == animations.end() ? nullptr : *found;
}

const Bone* SkeletonData::FindBone(std::string_view name) const {
    const auto found = std::ranges::find(bones, name, &Bone::name);
    // Points into the vector, so it is good until the bones change.
    return found == bones.end() ? nullptr : &*found;
}

bool SkeletonData::HasSkin(std::string_view name) const {
    return std::ranges::find(skins, name) != skins.end();
}

}  // namespace gh
