/*
 * Carries points of a flat thing to pixels as origin + right * x + up * y, divided by z. The
 * changes work in the plane's own units and answer a new plane, but ScaledOnScreen works on the
 * pixels that come out.
 */
#include "engine/display/Plane.h"

#include <cmath>
#include <numbers>

#include "engine/scene/Pose.h"

namespace gh {

Vector2 Plane::At(Vector2 point) const {
    const Vector3 place = Moved(point).origin;
    return place.XY() / place.z;
}

Rect Plane::Around(const Rect& local) const {
    constexpr float kBoundless = 1e5f;
    const Vector2 low = local.Min(), high = local.Max();
    const Vector2 corners[] = {low, high, {low.x, high.y}, {high.x, low.y}};
    for (const Vector2 corner : corners) {
        // Dividing by a z of 0 or less would throw the corner to a wrong side.
        if (Moved(corner).origin.z <= 0) return Rect::Around({}, {kBoundless, kBoundless});
    }
    return Rect::Spanning(At(corners[0]), At(corners[1])).Union(Rect::Spanning(At(corners[2]), At(corners[3])));
}

Vector2 Plane::PixelsPerUnit() const {
    // The slope of At at the origin by the quotient rule, so perspective counts too.
    const auto along = [&](Vector3 axis) { return ((axis.XY() - At({}) * axis.z) / origin.z).Length(); };
    return {along(right), along(up)};
}

bool Plane::IsUpright() const {
    constexpr float kSlack = 1e-5f;  // A half turn leaves such a rest.
    // Fails for an up.y of 0 or less as well, since the sum is never negative.
    return std::abs(right.y) + std::abs(up.x) + std::abs(right.z) + std::abs(up.z) < kSlack * up.y;
}

Plane Plane::Moved(Vector2 by) const {
    return {origin + right * by.x + up * by.y, right, up};
}

Plane Plane::Scaled(Vector2 by) const {
    return {origin, right * by.x, up * by.y};
}

Plane Plane::Turned(float degrees) const {
    const float angle = degrees * std::numbers::pi_v<float> / 180, cosine = std::cos(angle), sine = std::sin(angle);
    return {origin, right * cosine + up * sine, up * cosine - right * sine};
}

Plane Plane::ScaledOnScreen(Vector2 center, float scale) const {
    const auto pull = [&](Vector3 v) {
        // After the division by z this is p * scale + center * (1 - scale): with center 100 and
        // scale 0.5, pixel 300 goes to 200.
        const Vector2 place = v.XY() * scale + center * ((1 - scale) * v.z);
        return Vector3{place.x, place.y, v.z};
    };
    return {pull(origin), pull(right), pull(up)};
}

Plane Plane::Posed(const Pose& pose) const {
    // The move comes first, so that neither spin nor grow changes its length.
    return Moved(pose.move.XY()).Turned(pose.spin).Scaled(pose.grow);
}

}  // namespace gh
