#include "engine/display/FigurePainter.h"

#include <algorithm>

#include "engine/animation/SkeletonAnimation.h"
#include "engine/display/Raster.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/display/Stamp.h"
#include "engine/display/Typeface.h"

namespace gh {
namespace {

// It shrinks while the figure is in the air.
void PaintShadow(Raster& raster, const Plane& ground, const Pose& pose, float width, float alpha) {
    const float size = width * pose.grow.x * std::clamp(1 - pose.move.y / (3 * width), 0.4f, 1.f);
    raster.Draw(ground, Rect::Around({pose.move.x, 0}, {size, size * 0.3f}),
                {.shape = PlateShape::Ellipse, .upper = Color::Black().WithAlpha(0.36f * alpha), .edgePixels = 4});
}

// On a plane on which the figure is one unit high.
void PaintCoat(Raster& raster, const Plane& plane, Color color, const Shade& shade) {
    const Color dark = shade(Lerp(color, Color::Black(), 0.6f));
    for (const float x : {-0.09f, 0.11f}) {
        raster.Draw(plane, Rect::Around({x, 0.04f}, {0.18f, 0.11f}), {.shape = PlateShape::Ellipse, .upper = dark});
    }
    raster.Draw(plane, {-0.21f, 0.06f, 0.42f, 0.42f},
                {PlateShape::Box, 0.13f, shade(color), shade(Lerp(color, Color::Black(), 0.3f)), dark, 0.014f});
    raster.Draw(plane, {-0.2f, 0.18f, 0.4f, 0.045f}, {.upper = dark});
}

// The creatures of the colour font look to the left, so they are mirrored.
void PaintStanding(Raster& raster, const Plane& plane, char32_t sign, float foot, Vector2 room, const Shade& shade) {
    const Stamp& stamp = Typeface::Get().Sign(sign);
    const float height = std::min(room.y, room.x / stamp.Aspect()), width = height * stamp.Aspect();
    raster.Draw(plane.Scaled({-1, 1}), {-width / 2, foot, width, height}, stamp, shade);
}

// The colour font's sword points at the ground.
void PaintHeld(Raster& raster, const Plane& plane, char32_t sign, const Shade& shade) {
    const Plane hand = plane.Moved({0.32f, 0.36f}).Turned(sign == U'🗡' ? 180 : 0);
    Sign{sign}.Paint(raster, hand, Rect::Around({}, {0.44f, 0.44f}), shade);
}

}  // namespace

void PaintFigure(Raster& raster, const Seen& seen, const SkeletonAnimation& figure) {
    const Vector2 size = figure.LocalBounds().size.XY();
    const Pose& pose = figure.Object().pose;
    const Shade shade = seen.shade.With(figure.color);
    const Plane ground = seen.plane.Scaled({figure.flipX ? -1.f : 1.f, 1});
    const Plane plane = ground.Posed(pose).Scaled({size.y, size.y});
    const bool hasCoat = figure.body.a > 0;
    Sign sign = Sign::Of(figure.picture);
    if (!sign) sign.main = U'👤';

    PaintShadow(raster, ground, pose, std::min(size.x, size.y) * (hasCoat ? 0.66f : 0.9f), shade.tint.a);
    if (hasCoat) {
        PaintCoat(raster, plane, figure.body, shade);
        PaintStanding(raster, plane, sign.main, 0.36f, {0.7f, 0.64f}, shade);
    } else {
        PaintStanding(raster, plane, sign.main, -0.03f, {size.x / size.y, 1}, shade);
    }
    if (sign.badge) PaintHeld(raster, plane, sign.badge, shade);
}

}  // namespace gh
