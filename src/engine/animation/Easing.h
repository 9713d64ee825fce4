#pragma once

namespace gh {

enum class Easing { Linear, OutQuart, OutBack };

// The share of the way after a share of the time, which is clamped to 0 .. 1. OutBack overshoots before it settles.
float Ease(Easing easing, float time);

}  // namespace gh
