#pragma once

#include <optional>

#include "engine/base/Math.h"

// Flat geometry of controls.
namespace gh {

class GameObject;

inline Rect Flat(const Bounds& box) {
    return Rect::Spanning(box.Min().XY(), box.Max().XY());
}

// What two clip rectangles leave; none cuts nothing off.
inline std::optional<Rect> Overlap(const std::optional<Rect>& a, const std::optional<Rect>& b) {
    return a && b ? a->Intersection(*b) : a ? a : b;
}

// A rectangle of the object's space in that of an ancestor, or of the world. It goes by local places alone, so it is
// exact wherever the ancestor stands and however that is scaled.
Rect RectIn(const GameObject* ancestor, const GameObject& object, const Rect& local);
// The other way: a rectangle of the world in the object's space.
Rect RectFromWorld(const GameObject& object, const Rect& world);

}  // namespace gh
