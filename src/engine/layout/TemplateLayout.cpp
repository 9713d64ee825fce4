/*
 * Turns the boxes of a template into positions of its objects. Apply first arranges the trees of
 * boxes, then has PoseOf add up origins and scales into poses in shared coordinates, which
 * MoveObject converts to positions below each object's own parent. That detour is needed because
 * an object's parent need not be the object of the box around it. Gaps are handled last, when the
 * positions that serve as homes are final.
 */
#include "engine/layout/TemplateLayout.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/layout/BoxArranger.h"
#include "engine/layout/GapCloser.h"
#include "engine/view/BoxCollider.h"

namespace gh {
namespace {

constexpr Vector2 kUsualScreen{1706, 960};  // Where things at an edge lie until they have seen the real screen.
constexpr Vector2 kEdgeInset{16, 16};
constexpr int kLongestChain = 400;

Vector2 Times(Vector2 a, Vector2 b) {
    return {a.x * b.x, a.y * b.y};
}

Vector2 EdgePoint(const LayoutBox* box) {
    return box ? Times(box->side, kUsualScreen / 2) : Vector2{};
}

void FollowEdge(GameObject& object, const LayoutBox* edge, Vector2 origin) {
    const Vector2 side = edge ? edge->side : Vector2{}, offset = origin - EdgePoint(edge);
    auto& placement = object.GetOrAddComponent<ScreenPlacement>();
    placement.horizontal = side.x < 0   ? HorizontalEdge::Left
                           : side.x > 0 ? HorizontalEdge::Right
                                        : HorizontalEdge::Center;
    placement.vertical = side.y < 0 ? VerticalEdge::Bottom : side.y > 0 ? VerticalEdge::Top : VerticalEdge::Center;
    placement.offset = {offset.x, offset.y};
}

void ReachOverParent(const LayoutBox& box) {
    // The parent's center and this box's origin both count from the parent's origin, so their
    // difference is the center as seen from this object.
    const Vector2 center = box.parent->center - box.origin.XY(), size = box.parent->size;
    auto& area = box.object->GetOrAddComponent<BoxCollider>();
    area.SetSize({size.x, size.y, 0});
    area.SetCenter({center.x, center.y, 0});
}

// The objects of a box and of those in it, but for the ones that move with another of them.
void GatherMovers(const LayoutBox& box, std::vector<GameObject*>& movers) {
    // An object below one already listed is carried along with it, and would shift twice if it
    // were listed too.
    const auto carries = [&](const GameObject* mover) { return box.object->IsChildOf(*mover); };
    if (box.object && std::ranges::none_of(movers, carries)) movers.push_back(box.object);
    for (const LayoutBox* child : box.children) GatherMovers(*child, movers);
}

GameObject& HolderOf(const std::vector<GameObject*>& objects) {
    // The list must not be empty and its first object needs a parent. The climb ends at the
    // nearest object that has all the others below it, or at the top.
    GameObject* holder = objects.front()->Parent();
    const auto isOutside = [&](const GameObject* object) { return object == holder || !object->IsChildOf(*holder); };
    while (holder->Parent() && std::ranges::any_of(objects, isOutside)) holder = holder->Parent();
    return *holder;
}

}  // namespace

LayoutBox& TemplateLayout::NewBox(GameObject* object) {
    LayoutBox& box = boxes_.emplace_back();
    if (object) Bind(box, *object);
    return box;
}

void TemplateLayout::Bind(LayoutBox& box, GameObject& object) {
    box.object = &object;
    boxOfObject_[&object] = &box;
}

LayoutBox* TemplateLayout::BoxOf(const GameObject& object) const {
    const auto found = boxOfObject_.find(&object);
    return found == boxOfObject_.end() ? nullptr : found->second;
}

void TemplateLayout::Apply() {
    for (LayoutBox& box : boxes_) {
        if (box.parent || !box.object) continue;
        // A box at the top has no parent to arrange it, so its object keeps the position that it
        // was given, unless it belongs to an edge.
        if (box.role != LayoutBox::Role::OnEdge) box.role = LayoutBox::Role::Placed;
        box.hasDepth = true;
        ArrangeBoxes(box);
    }
    // Poses can lead through the boxes of another tree, so all trees are arranged before this.
    for (const LayoutBox& box : boxes_) {
        if (box.object) MoveObject(box);
        if (box.object && box.parent && box.reachesOverParent) ReachOverParent(box);
    }
    for (const LayoutBox& box : boxes_) {
        if (box.closesGaps && box.children.size() > 1 && box.IsLine()) KeepGapsClosed(box);
    }
}

TemplateLayout::Pose TemplateLayout::Pose::Moved(Vector3 by, Vector2 ownScale) const {
    // The step is in units of the outer scale: at scale 2 a step of 10 adds 20. Depth is not
    // scaled.
    return {origin + by.Scaled({scale.x, scale.y, 1}), Times(scale, ownScale), edge};
}

// What a line gives in numbers counts from the object's parent, all else from the box that it is in.
TemplateLayout::Pose TemplateLayout::PoseOf(const LayoutBox& box, int steps) {
    if (const auto known = poses_.find(&box); known != poses_.end()) return known->second;
    if (steps > kLongestChain) throw FormatError("an object is laid out inside one that it holds");

    Pose pose = (box.parent ? PoseOf(*box.parent, steps + 1) : Pose{}).Moved(box.origin, box.Scale());
    if (box.object && (box.role == LayoutBox::Role::Placed || box.hasDepth)) {
        // Place and depth are chosen apart: a placed object takes x and y from its own position,
        // one with depth its z, and the box gives the rest.
        const Pose given = PoseOf(box.object->Parent(), steps + 1).Moved(box.object->localPosition, box.Scale());
        const float depth = box.hasDepth ? given.origin.z : pose.origin.z;
        if (box.role == LayoutBox::Role::Placed) pose = given;
        pose.origin.z = depth;
    }
    if (box.role == LayoutBox::Role::OnEdge) {
        // A box 200 wide on the right edge, with scale 1, the usual inset and its center at the
        // origin, lies at 853 - (100 + 16) = 737.
        const Vector2 inward = Times(box.size / 2, pose.scale) + box.inset.value_or(kEdgeInset);
        const Vector2 origin = EdgePoint(&box) - Times(box.side, inward) - Times(box.center, pose.scale);
        pose = {{origin.x, origin.y, pose.origin.z}, pose.scale, &box};
    }
    return poses_[&box] = pose;
}

TemplateLayout::Pose TemplateLayout::PoseOf(const GameObject* object, int steps) {
    if (!object) return {};
    if (const LayoutBox* box = BoxOf(*object)) return PoseOf(*box, steps + 1);
    return PoseOf(object->Parent(), steps + 1).Moved(object->localPosition, LayoutScaleOf(*object));
}

void TemplateLayout::MoveObject(const LayoutBox& box) {
    GameObject& object = *box.object;
    const Pose pose = PoseOf(box), parent = PoseOf(object.Parent());
    const Vector3 local = (pose.origin - parent.origin).Unscaled({parent.scale.x, parent.scale.y, 1});
    if (box.role != LayoutBox::Role::Placed) object.localPosition = {local.x, local.y, object.localPosition.z};
    if (!box.hasDepth) object.localPosition.z = local.z;
    // An object on the same edge as its parent moves along with it and needs no placement of its
    // own.
    if (pose.edge != parent.edge) FollowEdge(object, pose.edge, pose.origin.XY());
}

// What closes the gaps lies on the nearest object that holds them all, so that copies of that object have it too.
void TemplateLayout::KeepGapsClosed(const LayoutBox& box) {
    const bool isRow = box.arrangement == LayoutBox::Arrangement::Row;
    const Vector2 side = box.hold.value_or(Vector2{});

    std::vector<GameObject*> allMovers;
    for (const LayoutBox* member : box.children) GatherMovers(*member, allMovers);
    if (allMovers.empty()) return;
    auto& closer = HolderOf(allMovers).AddComponent<GapCloser>();
    // A row held to the left has all its freed room behind it, a share of 0; held to the right it
    // gets 1, and without a side 0.5. For a column the sign turns, since the top is 1 but comes
    // first.
    closer.SetLine(isRow ? Vector2{1, 0} : Vector2{0, -1}, ((isRow ? side.x : -side.y) + 1) / 2);
    for (const LayoutBox* member : box.children) {
        std::vector<GameObject*> movers;
        GatherMovers(*member, movers);
        const Vector2 size = Times(member->size, member->Scale());
        // Hiding a member that takes no room must not move the others, so such a member is not
        // added.
        const bool takesRoom = member->role == LayoutBox::Role::Flow && size != Vector2{};
        if (takesRoom && !movers.empty()) closer.AddMember((isRow ? size.x : size.y) + box.gap, movers);
    }
}

}  // namespace gh
