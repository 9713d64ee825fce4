#pragma once

#include <cstdint>

#include "engine/base/Math.h"

namespace gh {

struct Plane;

// The way back from the screen to a rectangle of a plane, whose middle counts as the origin.
struct Unprojection {
    // Linear forms of a screen point (x, y, 1). The place on the plane is (across, upward) / depth.
    Vector3 across, upward, depth;
    Vector2 half;     // Of the rectangle's size.
    Vector2 perHalf;  // One divided by that.

    Unprojection(const Plane& plane, const Rect& local);
    bool IsSound() const;  // Not when the plane is seen from its edge, or has no size or an absurd one.
    // Narrows the span of x to what the rectangle and a margin around it cover at this height.
    void Narrow(float y, float marginPixels, float& left, float& right) const;

    [[gnu::always_inline]] static float Form(const Vector3& form, float x, float y) {
        return form.x * x + form.y * y + form.z;
    }
};

// The pixels of one row of the image that a rectangle of a plane may touch.
struct PlaneRow {
    const Unprojection& back;
    uint8_t* pixels;  // Of the whole row.
    int first, last;
    int from, to;  // Only these of them are painted.
    float y;
};

}  // namespace gh
