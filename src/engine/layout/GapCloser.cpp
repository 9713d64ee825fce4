/*
 * Slides the shown members of a line together when others are hidden, and apart again when they
 * return. AddMember keeps each object's position as its home, and places are worked out from home
 * plus shift, so repeated closing adds up no error. MemberWatch calls CloseUp when an object is
 * enabled or disabled, and Shift moves what still stands where the former shift left it.
 */
#include "engine/layout/GapCloser.h"

#include <algorithm>

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

// Tells the closer at once when its object comes or goes, so that a position which code sets afterwards holds.
struct MemberWatch : Component {
    Ref<GapCloser> closer;

    void OnEnable() override { Tell(); }
    void OnDisable() override { Tell(); }
    void Fields(FieldList& field) override { field.Copied(closer); }
    void Tell() const {
        if (closer) closer->CloseUp();
    }
};

// The root's own state is not asked, so hiding the whole line does not count as hiding its
// members. A lost object, or one outside the root, counts as hidden.
bool IsActiveBelow(const GameObject* object, const GameObject& root) {
    return object == &root || (object && object->ActiveSelf() && IsActiveBelow(object->Parent(), root));
}

}  // namespace

void GapCloser::SetLine(Vector2 direction, float shareBefore) {
    direction_ = direction;
    shareBefore_ = shareBefore;
}

void GapCloser::AddMember(float length, const std::vector<GameObject*>& objects) {
    members_.push_back({length, objects_.size(), objects_.size() + objects.size()});
    for (GameObject* object : objects) {
        objects_.emplace_back(object);
        object->AddComponent<MemberWatch>().closer = this;
        homes_.push_back(object->localPosition.XY());
    }
}

void GapCloser::CloseUp() {
    // With three members of length 100 and a share of 0.5, hiding the middle one starts the shift
    // at 50: the first moves by 50, then the hidden one takes off 100, and the last moves by -50.
    float shift = 0;
    for (const Member& member : members_) {
        if (!IsShown(member)) shift += member.length * shareBefore_;
    }
    for (Member& member : members_) {
        if (!IsShown(member)) {
            shift -= member.length;
        } else if (member.shift != shift) {
            Shift(member, shift);
        }
    }
}

void GapCloser::Open() {
    for (Member& member : members_) Shift(member, 0);
}

void GapCloser::CloseUpLike(const GapCloser& other) {
    if (other.members_.size() != members_.size() || other.homes_.size() != homes_.size()) return;
    // Refit has opened the closer and moved the objects to these homes before. Shift would
    // otherwise find them off their places and leave them there.
    homes_ = other.homes_;
    for (size_t i = 0; i < members_.size(); ++i) members_[i].length = other.members_[i].length;
    CloseUp();
}

bool GapCloser::IsShown(const Member& member) const {
    return std::any_of(objects_.begin() + member.firstObject, objects_.begin() + member.endObject,
                       [this](const Ref<GameObject>& object) { return IsActiveBelow(object, Object()); });
}

// Only along the line: across it, another row or column may close up around this one.
void GapCloser::Shift(Member& member, float shift) {
    const auto along = [this](auto& position) -> float& { return direction_.x != 0 ? position.x : position.y; };
    for (size_t i = member.firstObject; i < member.endObject; ++i) {
        GameObject* object = objects_[i];
        Vector2 former = homes_[i] + direction_ * member.shift, place = homes_[i] + direction_ * shift;
        if (object && along(object->localPosition) == along(former)) along(object->localPosition) = along(place);
    }
    member.shift = shift;
}

void GapCloser::Fields(FieldList& field) {
    field.Copied(direction_);
    field.Copied(shareBefore_);
    field.Copied(members_);
    field.Copied(objects_);
    field.Copied(homes_);
}

}  // namespace gh
