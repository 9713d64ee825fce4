#include "engine/controls/Area.h"

#include "engine/scene/GameObject.h"

namespace gh {

Rect RectIn(const GameObject* ancestor, const GameObject& object, const Rect& local) {
    const Vector2 min = local.Min(), max = local.Max();
    Vector3 corners[] = {{min.x, min.y}, {max.x, max.y}, {min.x, max.y}, {max.x, min.y}};
    for (const GameObject* step = &object; step && step != ancestor; step = step->Parent()) {
        for (Vector3& corner : corners) {
            corner = step->localPosition + step->localRotation * corner.Scaled(step->localScale);
        }
    }
    Bounds box{corners[0], {}};
    for (const Vector3& corner : corners) box.Encapsulate(corner);
    return Flat(box);
}

Rect RectFromWorld(const GameObject& object, const Rect& world) {
    const float z = object.Position().z;
    const auto local = [&](Vector2 point) { return object.WorldToLocal({point.x, point.y, z}).XY(); };
    return Rect::Spanning(local(world.Min()), local(world.Max()));
}

}  // namespace gh
