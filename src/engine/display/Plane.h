#pragma once

#include "engine/base/Math.h"

namespace gh {

struct Pose;

// How the x and y of something flat lie on the screen, in pixels from the bottom left. The vectors are homogeneous, so
// a plane may lie in perspective. The default one is the screen itself.
struct Plane {
    Vector3 origin{0, 0, 1}, right{1, 0, 0}, up{0, 1, 0};

    Vector2 At(Vector2 point) const;
    Rect Around(const Rect& local) const;  // Boundless when a corner lies behind the camera.
    Vector2 PixelsPerUnit() const;         // Along its two axes, near its origin.
    bool IsUpright() const;                // Neither turned nor tilted, though maybe mirrored from left to right.

    Plane Moved(Vector2 by) const;
    Plane Scaled(Vector2 by) const;
    Plane Turned(float degrees) const;
    Plane Posed(const Pose& pose) const;
    Plane ScaledOnScreen(Vector2 center, float scale) const;  // Towards a pixel, or away from it.
};

}  // namespace gh
