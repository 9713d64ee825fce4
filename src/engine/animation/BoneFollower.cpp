#include "engine/animation/BoneFollower.h"

#include <cmath>

#include "engine/animation/SkeletonAnimation.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<BoneFollower> registered("follower");

}  // namespace

bool BoneFollower::Follow(SkeletonAnimation* skeleton, std::string_view boneName) {
    skeleton_ = skeleton;
    bone_ = skeleton ? skeleton->Data().FindBone(boneName) : nullptr;
    boneName_ = boneName;
    return HasBone();
}

void BoneFollower::Awake() {
    Follow(skeleton_, boneName_);
}

void BoneFollower::LateUpdate() {
    if (!HasBone()) return;
    GameObject& object = Object();
    const GameObject& model = skeleton_->Object();
    const float side = skeleton_->flipX ? -1 : 1;

    Vector3 place = model.LocalToWorld({bone_->position.x * side, bone_->position.y});
    if (!followZPosition) place.z = object.Position().z;
    object.SetPosition(place);
    if (followBoneRotation) object.SetRotation(model.Rotation() * Quaternion::Euler({0, 0, bone_->rotation * side}));
    if (followLocalScale) object.localScale = {bone_->scale, bone_->scale, 1};
    if (followSkeletonFlip) object.localScale.x = std::abs(object.localScale.x) * side;
}

void BoneFollower::Fields(FieldList& field) {
    field("of", skeleton_);
    field("bone", boneName_);
    field("followRotation", followBoneRotation);
    field("followZ", followZPosition);
    field("followScale", followLocalScale);
    field("followFlip", followSkeletonFlip);
}

}  // namespace gh
