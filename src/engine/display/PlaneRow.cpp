/*
 * Inverts the plane's three vectors by cross products, so that a pixel leads back to its place,
 * and cuts rows of pixels to what the rectangle can reach.
 */
#include "engine/display/PlaneRow.h"

#include <algorithm>
#include <cmath>

#include "engine/display/Plane.h"

namespace gh {

Unprojection::Unprojection(const Plane& plane, const Rect& local)
    : half(local.Size() / 2), perHalf(1 / half.x, 1 / half.y) {
    const auto [origin, right, up] = plane.Moved(local.Center());
    const float determinant = Dot(right, Cross(up, origin));
    across = Cross(up, origin) / determinant;
    upward = Cross(origin, right) / determinant;
    depth = Cross(right, up) / determinant;
}

bool Unprojection::IsSound() const {
    // A determinant of 0 leaves infinities or NaN in the forms, and the sum hands them on to the
    // one test.
    return half.x > 0 && half.y > 0 &&
           std::isfinite(across.Length() + upward.Length() + depth.Length() + half.Length());
}

void Unprojection::Narrow(float y, float marginPixels, float& left, float& right) const {
    const Vector3 width = depth * half.x, height = depth * half.y;
    // Each form is 0 or more on the inner side of one edge. They are multiplied by depth, which
    // spares a division.
    for (const Vector3 inside : {width - across, width + across, height - upward, height + upward}) {
        // The sum of both slopes is at least the steepest one, so the margin is never too narrow.
        const float atZero = Form(inside, 0, y) + (std::abs(inside.x) + std::abs(inside.y)) * marginPixels;
        if (inside.x > 0) {
            left = std::max(left, -atZero / inside.x);
        } else if (inside.x < 0) {
            right = std::min(right, -atZero / inside.x);
        } else if (atZero < 0) {
            // An edge along the row shuts out all of it, told by an empty span.
            right = left - 1;
        }
    }
}

}  // namespace gh
