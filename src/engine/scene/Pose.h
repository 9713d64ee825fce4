#pragma once

#include "engine/base/Math.h"

namespace gh {

// How an object and all below it are drawn apart from where and what they are. Clips set it. Places, touches and rays
// know nothing of it, so no rule of the game depends on the moment of a flourish.
struct Pose {
    Vector3 move;  // Along the object's own axes.
    Vector2 grow{1, 1};
    float spin = 0;  // Degrees against the clock.
    Color tint;
    float flash = 0;  // The share of the way to white.
};

}  // namespace gh
