#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

class SkeletonAnimation;
struct Bone;

// Keeps an effect on a bone of a skeleton:  follower of=../Model bone=Particle_weapon
// It is there whenever somebody looks, and not worked out in the frames that nobody sees.
class BoneFollower : public Component {
public:
    bool followBoneRotation = true;
    bool followZPosition = true;
    bool followLocalScale = false;
    bool followSkeletonFlip = true;

    // Answers whether the skeleton has the bone. While it has not, the object stays where it is.
    bool Follow(SkeletonAnimation* skeleton, std::string_view boneName);
    SkeletonAnimation* Skeleton() const { return skeleton_; }
    bool HasBone() const { return skeleton_ && bone_; }

    void Awake() override;
    void TakePlace();  // For whoever draws it.
    void Fields(FieldList& field) override;

private:
    Ref<SkeletonAnimation> skeleton_;
    std::string boneName_;
    const Bone* bone_ = nullptr;  // Lives as long as the skeleton.
};

}  // namespace gh
