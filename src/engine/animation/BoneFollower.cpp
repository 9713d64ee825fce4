/*
 * Moves an object to where a bone of a skeleton is. Follow, which Awake repeats for the fields
 * read from a template, looks the bone up by name once; TakePlace then reads that bone's current
 * position and rotation on each call. The place climbs from the model's space to an ancestor
 * shared with the object's parent, or to the world, and descends from there into the parent's
 * space.
 */
#include "engine/animation/BoneFollower.h"

#include <cmath>

#include "engine/animation/SkeletonAnimation.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<BoneFollower> registered("follower");

struct Placement {
    Vector3 position;
    Quaternion rotation;
};

// One step up, into the space of the parent: scale, turn, then move. With the space at x 10 and
// scale 2, unturned, x 3 becomes 16.
Placement OutOf(const GameObject& space, const Placement& place) {
    return {space.localPosition + space.localRotation * place.position.Scaled(space.localScale),
            space.localRotation * place.rotation};
}

// From the space of one of its ancestors, or of the world.
Placement Into(const GameObject* space, const GameObject* from, Placement place) {
    // The space must be the starting one or lie below it, since the recursion ends nowhere else;
    // null stands for the world.
    if (space == from) return place;
    place = Into(space->Parent(), from, place);
    // Undoes OutOf in reverse order: move back, turn back, unscale.
    const Quaternion back = space->localRotation.Inverse();
    return {(back * (place.position - space->localPosition)).Unscaled(space->localScale), back * place.rotation};
}

}  // namespace

bool BoneFollower::Follow(SkeletonAnimation* skeleton, std::string_view boneName) {
    skeleton_ = skeleton;
    bone_ = skeleton ? skeleton->Data().FindBone(boneName) : nullptr;
    // Kept even when no bone was found, so that Awake can look again.
    boneName_ = boneName;
    return HasBone();
}

void BoneFollower::Awake() {
    Follow(skeleton_, boneName_);
}

// It mostly hangs on the same model as the skeleton, and then the way there does not lead through the world.
void BoneFollower::TakePlace() {
    if (!HasBone()) return;
    GameObject& object = Object();
    const GameObject& model = skeleton_->Object();
    const float side = skeleton_->flipX ? -1 : 1;

    Placement place{{bone_->position.x * side, bone_->position.y}, Quaternion::Euler({0, 0, bone_->rotation * side})};
    // Without followZPosition the climb goes on to the world, because the depth put in below is a
    // world depth.
    const GameObject* shared = &model;
    for (; shared && !(followZPosition && object.Parent() && object.Parent()->IsChildOf(*shared));
         shared = shared->Parent())
        place = OutOf(*shared, place);
    if (!followZPosition) place.position.z = object.Position().z;
    place = Into(object.Parent(), shared, place);

    object.localPosition = place.position;
    if (followBoneRotation) object.localRotation = place.rotation;
    if (followLocalScale) object.localScale = {bone_->scale, bone_->scale, 1};
    // Taking the absolute value first keeps repeated calls from turning the object back and forth.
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
