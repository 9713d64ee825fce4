/*
 * Bends a clamped share of time into a share of the way.
 */
#include "engine/animation/Easing.h"

#include "engine/base/Math.h"

namespace gh {

float Ease(Easing easing, float time) {
    constexpr float kOvershoot = 1.70158f;
    // Runs from -1 to 0; OutQuart at half time gives 1 - 0.0625 = 0.9375.
    const float v = Clamp01(time) - 1;
    switch (easing) {
        case Easing::Linear: break;
        case Easing::OutQuart: return 1 - v * v * v * v;
        case Easing::OutBack: return v * v * ((kOvershoot + 1) * v + kOvershoot) + 1;
    }
    return Clamp01(time);
}

}  // namespace gh
