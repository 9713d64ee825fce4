#pragma once

#include "engine/base/Math.h"
#include "engine/view/PlateLook.h"

namespace gh {

// A shape with smooth edges and how it is filled. Lengths are those of the plane that it is drawn on.
struct Brush {
    PlateShape shape = PlateShape::Box;
    float corner = 0;
    Color upper, lower = upper;
    Color rim = Color::Clear();
    float rimWidth = 0;
    float edgePixels = 1;  // Over how many the edge fades.
};

}  // namespace gh
