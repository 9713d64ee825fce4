/*
 * Gathers tint and flash up the tree, tints multiplied and flashes added, and applies them to
 * single colours.
 */
#include "engine/display/Shade.h"

#include <algorithm>

#include "engine/scene/GameObject.h"
#include "engine/view/Material.h"

namespace gh {

Shade Shade::Of(const GameObject& object) {
    Shade shade;
    for (const GameObject* step = &object; step; step = step->Parent()) {
        shade = {shade.tint * step->pose.tint, shade.flash + step->pose.flash};
    }
    return shade;
}

Shade Shade::With(const Material& material) const {
    constexpr float kFlashOfDoubleTint = 0.6f;
    const auto [r, g, b, a] = material.Tint();
    // A tint of 1.5 in all three channels is cut to 1 and adds a flash of 0.5 * 0.6 = 0.3. The
    // weakest channel decides, so a strong red alone does not flash.
    return {tint * Color{Clamp01(r), Clamp01(g), Clamp01(b), a},
            flash + Clamp01(std::min({r, g, b}) - 1) * kFlashOfDoubleTint};
}

Color Shade::operator()(Color color) const {
    const Color tinted = color * tint;
    // White takes the tinted alpha, so a flash never makes a thing more solid.
    return flash > 0 ? Lerp(tinted, Color::White().WithAlpha(tinted.a), flash) : tinted;
}

}  // namespace gh
