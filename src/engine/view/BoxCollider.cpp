/*
 * Keeps the list of enabled colliders and finds where a ray enters one of their boxes. The box is
 * either set by hand or taken from a renderer each time it is asked for, and LocalBox hides the
 * difference from the rest. Raycast moves the ray into the box's own axes, lets EnterBox do the
 * test there and turns the result back to the world. OnEnable and OnDisable must come in pairs,
 * because each collider remembers its place in the shared list.
 */
#include "engine/view/BoxCollider.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Renderer.h"

namespace gh {
namespace {

const TemplateComponent<BoxCollider> registered("collider");

struct EnabledColliders : std::vector<BoxCollider*> {};

constexpr std::array kAxes = {&Vector3::x, &Vector3::y, &Vector3::z};

// Where the ray enters a box of this size around the origin.
std::optional<RaycastHit> EnterBox(const Ray& ray, Vector3 size) {
    // One side may be 0, for a flat box; with two the box is only a line or a point and cannot be
    // hit.
    if (std::ranges::count_if(kAxes, [&](auto axis) { return size.*axis == 0; }) > 1) return std::nullopt;

    RaycastHit entry{.distance = -1};
    float exit = std::numeric_limits<float>::infinity();
    for (const auto axis : kAxes) {
        const float half = std::abs(size.*axis) / 2, start = ray.origin.*axis, step = ray.direction.*axis;
        if (step == 0) {
            // A ray parallel to these two faces either runs between them all the way or misses.
            // Written as a negation, the test also turns away NaN.
            if (!(std::abs(start) <= half)) return std::nullopt;
            continue;
        }
        const float side = step > 0 ? -1 : 1;
        // The ray is inside the box from the last entry to the first exit over the axes. With half
        // 5, start -20 and step 1 it enters at 15 and leaves at 25.
        const float in = (side * half - start) / step;
        if (std::isnan(in)) return std::nullopt;
        exit = std::min(exit, (-side * half - start) / step);
        if (in > entry.distance) {
            entry = {.distance = in};
            entry.normal.*axis = side;
        }
    }
    // A negative entry means that the ray starts inside or the box lies behind it. Entry and exit
    // are equal on a flat side, so that must count as a hit.
    return entry.distance >= 0 && entry.distance <= exit ? std::optional(entry) : std::nullopt;
}

}  // namespace

std::span<BoxCollider* const> BoxCollider::All() {
    return PerRun<EnabledColliders>();
}

Bounds BoxCollider::LocalBox() const {
    return shape_ ? shape_->LocalBounds() : box_;
}

void BoxCollider::SetCenter(Vector3 center) {
    // Size() is read before SetBox lets go of the renderer, so a box that followed one keeps its
    // last size.
    SetBox({center, Size()});
}

void BoxCollider::SetSize(Vector3 size) {
    SetBox({Center(), size});
}

void BoxCollider::SetBox(Bounds box) {
    box_ = box;
    shape_ = nullptr;
}

void BoxCollider::Follow(Renderer& shape) {
    shape_ = shape;
}

Bounds BoxCollider::WorldBounds() const {
    return BoundsInWorld(Object(), LocalBox());
}

std::optional<RaycastHit> BoxCollider::Raycast(const Ray& ray) {
    const Bounds box = LocalBox();
    const Ray unit{ray.origin, ray.direction.Normalized()};
    const Vector3 way = unit.origin - Object().LocalToWorld(box.center);
    const Vector3 size = box.size.Scaled(Object().WorldScale());
    // Most boxes are too far from the ray, however they are turned.
    constexpr float kRounding = 1.01f;
    // The cross product with a unit direction is the distance from the centre to the ray's line,
    // and half the diagonal is the radius of the sphere around the box.
    if (Cross(way, unit.direction).Length() > size.Length() / 2 * kRounding) return std::nullopt;

    const Quaternion turn = Object().Rotation(), back = turn.Inverse();
    // Turning keeps lengths, so the distance found here also holds in the world.
    auto hit = EnterBox({back * way, back * unit.direction}, size);
    if (!hit) return std::nullopt;
    return RaycastHit{unit.PointAt(hit->distance), turn * hit->normal, hit->distance, this};
}

// One without a size covers what its object shows.
void BoxCollider::OnEnable() {
    auto* plate = Object().GetComponent<Renderer>();
    if (plate && !shape_ && box_.size == Vector3::One()) Follow(*plate);
    auto& all = PerRun<EnabledColliders>();
    place_ = all.size();
    all.push_back(this);
}

void BoxCollider::OnDisable() {
    auto& all = PerRun<EnabledColliders>();
    // The last collider fills the gap and learns its new place, which avoids a search but changes
    // the order. It also works when this one is the last.
    all[place_] = all.back();
    all[place_]->place_ = place_;
    all.pop_back();
}

void BoxCollider::Fields(FieldList& field) {
    field.Copied(box_);
    field.Copied(shape_);
}

void BoxCollider::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        // Starts from the box so far, so that a size and a centre given as separate words add up.
        Bounds box = LocalBox();
        if (const auto flat = word.AsSize()) {
            box.size = {flat->x, flat->y, 0};
        } else if (word.key == "size") {
            ReadValue(word.value, box.size);
        } else if (word.key == "center") {
            ReadValue(word.value, box.center);
        } else {
            word.Refuse();
        }
        SetBox(box);
    }
}

}  // namespace gh
