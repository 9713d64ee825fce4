#pragma once

#include <variant>

#include "engine/codes/Png.h"
#include "engine/display/PixelBox.h"
#include "engine/display/PlaneRow.h"
#include "engine/display/ShapeRows.h"
#include "engine/display/StampRows.h"

namespace gh {

class Texture;
struct GlyphImage;

// The kinds of strokes that a picture is made of. Each paints itself into a box of the image, or only into a patch of
// that, without any difference to the pixels there.

struct FilledBox {
    Ink ink;

    void Paint(Image& image, const PixelBox& box, const PixelBox& patch) const;
};

struct PaintedLetter {
    const GlyphImage& glyph;
    int left, top;
    Ink ink;

    void Paint(Image& image, const PixelBox& box, const PixelBox& patch) const;
};

struct StretchedTexture {
    const Texture& texture;
    PixelBox whole;  // Of which the clip may have left a part.
    Rect uv;
    Color tint;

    void Paint(Image& image, const PixelBox& box, const PixelBox& patch) const;
};

template <class Rows>
struct OnPlane {
    Unprojection back;
    float marginPixels;
    Rows rows;

    void Paint(Image& image, const PixelBox& box, const PixelBox& patch) const;
};

using Stroke = std::variant<FilledBox, PaintedLetter, StretchedTexture, OnPlane<ShapeRows>, OnPlane<StampRows>>;

}  // namespace gh
