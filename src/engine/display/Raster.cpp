#include "engine/display/Raster.h"

#include <algorithm>
#include <cmath>

#include "engine/display/Plane.h"
#include "engine/display/Shade.h"
#include "engine/display/ShapeRows.h"
#include "engine/display/StampRows.h"
#include "engine/display/Typeface.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

// Far outside any image, and small enough to add and subtract.
int ToPixel(float place) {
    return std::clamp(FloorToInt(place + 0.5), -1'000'000, 1'000'000);
}

Rect OnWholePixels(const Rect& area) {
    const float left = ToPixel(area.x), bottom = ToPixel(area.y);
    return {left, bottom, std::max(ToPixel(area.Max().x) - left, 1.f), std::max(ToPixel(area.Max().y) - bottom, 1.f)};
}

}  // namespace

void Raster::Begin(int width, int height) {
    image_.width = width;
    image_.height = height;
    image_.pixels.resize(static_cast<size_t>(width) * height * 4);
    clip = {0, 0, static_cast<float>(width), static_cast<float>(height)};
    Fill(clip, Color::Black());
}

Raster::Box Raster::ToBox(const Rect& area) const {
    return {ToPixel(area.x), image_.height - ToPixel(area.Max().y), ToPixel(area.Max().x),
            image_.height - ToPixel(area.y)};
}

Raster::Box Raster::Visible(Box box) const {
    const Box window = ToBox(clip);
    return {std::max({box.left, window.left, 0}), std::max({box.top, window.top, 0}),
            std::min({box.right, window.right, image_.width}), std::min({box.bottom, window.bottom, image_.height})};
}

uint8_t* Raster::At(int x, int y) {
    return &image_.pixels[(static_cast<size_t>(y) * image_.width + x) * 4];
}

template <class RowPainter>
void Raster::PaintRows(const Plane& plane, const Rect& local, float marginPixels, const RowPainter& painter) {
    const Unprojection back(plane, local);
    if (!back.IsSound()) return;
    const Rect area = plane.Around(local);
    const Box box = Visible(ToBox(Rect::Around(area.Center(), area.Size() + Vector2{2, 2} * marginPixels)));
    for (int row = box.top; row < box.bottom && box.left < box.right; ++row) {
        const float y = static_cast<float>(image_.height - row) - 0.5f;
        float left = box.left, right = box.right;
        back.Narrow(y, marginPixels, left, right);
        if (!(left < right)) continue;
        const int first = static_cast<int>(left + 0.5f), last = static_cast<int>(right + 0.5f) - 1;
        if (first <= last) painter({back, At(0, row), first, last, y});
    }
}

void Raster::Fill(const Rect& area, Color color) {
    const Box box = Visible(ToBox(area));
    const Ink ink = Ink::Of(color);
    for (int y = box.top; y < box.bottom && box.left < box.right; ++y) {
        ShapeRows::Run(At(box.left, y), box.right - box.left, ink);
    }
}

void Raster::Draw(const Plane& plane, const Rect& local, const Brush& brush) {
    if (local.IsEmpty()) return;
    if (brush.shape == PlateShape::Glow) return Draw(plane, local, Stamp::Glow(), {brush.upper});
    if (brush.shape != PlateShape::Box || !plane.IsUpright()) {
        return PaintRows(plane, local, brush.edgePixels / 2, ShapeRows(brush, false));
    }

    // An upright box lies on whole pixels, so that its edges are crisp and its neighbours leave no seam.
    const auto [wide, high] = plane.PixelsPerUnit();
    Brush inPixels = brush;
    inPixels.corner *= std::min(wide, high);
    inPixels.rimWidth = std::max(std::round(brush.rimWidth * std::min(wide, high)), 1.f);
    PaintRows({}, OnWholePixels(plane.Around(local)), (brush.edgePixels - 1) / 2, ShapeRows(inPixels, true));
}

void Raster::Draw(const Plane& plane, const Rect& local, const Stamp& stamp, const Shade& shade) {
    if (!(shade.tint.a > 0)) return;
    PaintRows(plane, local, 0, StampRows(stamp.For(local.width * plane.PixelsPerUnit().x), shade));
}

void Raster::Blit(const Rect& area, const Texture& texture, const Rect& uv, Color tint) {
    const Box whole = ToBox(area), box = Visible(whole);
    const auto share = [](int place, int from, int to) {
        return (place - from + 0.5f) / static_cast<float>(to - from);
    };
    for (int y = box.top; y < box.bottom; ++y) {
        const float v = uv.y + uv.height * (1 - share(y, whole.top, whole.bottom));
        for (int x = box.left; x < box.right; ++x) {
            Ink::Of(texture.Sample({uv.x + uv.width * share(x, whole.left, whole.right), v}) * tint).PaintOn(At(x, y));
        }
    }
}

GH_PIXEL_LOOP void Raster::Letter(const GlyphImage& glyph, Vector2 pen, Color color) {
    const int left = ToPixel(pen.x) + glyph.left, top = image_.height - ToPixel(pen.y) - glyph.top;
    const Box box = Visible({left, top, left + glyph.width, top + glyph.height});
    const Ink ink = Ink::Of(color);
    for (int y = box.top; y < box.bottom && box.left < box.right; ++y) {
        const uint8_t* coverage = &glyph.coverage[(y - top) * glyph.width + box.left - left];
        uint8_t* pixels = At(box.left, y);
        for (int i = 0; i < box.right - box.left; ++i)
            ink.Times(coverage[i] + coverage[i] / 128).PaintOn(pixels + i * 4);
    }
}

}  // namespace gh
