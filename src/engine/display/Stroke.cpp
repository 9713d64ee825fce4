/*
 * Paints the kinds of stroke into an image, each cut to both its own box and the patch asked for.
 * Boxes are half open, with rows counted from the top. Places in a glyph, texture or plane are
 * reckoned from the uncut shape, so patches painted apart fit together.
 */
#include "engine/display/Stroke.h"

#include "engine/display/Typeface.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

uint8_t* PixelAt(Image& image, int x, int y) {
    return &image.pixels[(static_cast<size_t>(y) * image.width + x) * 4];
}

}  // namespace

void FilledBox::Paint(Image& image, const PixelBox& box, const PixelBox& patch) const {
    const PixelBox part = box.Intersection(patch);
    for (int y = part.top; y < part.bottom; ++y) {
        ShapeRows::Run(PixelAt(image, part.left, y), part.right - part.left, ink);
    }
}

GH_PIXEL_LOOP void PaintedLetter::Paint(Image& image, const PixelBox& box, const PixelBox& patch) const {
    const PixelBox part = box.Intersection(patch);
    for (int y = part.top; y < part.bottom; ++y) {
        // Skips the rows and columns of the glyph that were cut away. The box has to lie within
        // the glyph, as nothing else limits the index.
        const uint8_t* coverage = &glyph.coverage[(y - top) * glyph.width + part.left - left];
        uint8_t* pixels = PixelAt(image, part.left, y);
        // Adding coverage / 128 stretches 0..255 to 0..256, so that full coverage of 255 becomes a
        // whole weight.
        for (int i = 0; i < part.right - part.left; ++i)
            ink.Times(coverage[i] + coverage[i] / 128).PaintOn(pixels + i * 4);
    }
}

void StretchedTexture::Paint(Image& image, const PixelBox& box, const PixelBox& patch) const {
    const PixelBox part = box.Intersection(patch);
    const auto share = [](int place, int from, int to) {
        return (place - from + 0.5f) / static_cast<float>(to - from);
    };
    for (int y = part.top; y < part.bottom; ++y) {
        // Texture rows count from the bottom: with four rows and the full texture, the top row
        // samples at 0.875.
        const float v = uv.y + uv.height * (1 - share(y, whole.top, whole.bottom));
        for (int x = part.left; x < part.right; ++x) {
            const Vector2 place{uv.x + uv.width * share(x, whole.left, whole.right), v};
            Ink::Of(texture.Sample(place) * tint).PaintOn(PixelAt(image, x, y));
        }
    }
}

template <class Rows>
void OnPlane<Rows>::Paint(Image& image, const PixelBox& box, const PixelBox& patch) const {
    for (int row = std::max(box.top, patch.top); row < std::min(box.bottom, patch.bottom); ++row) {
        const float y = static_cast<float>(image.height - row) - 0.5f;
        float left = box.left, right = box.right;
        back.Narrow(y, marginPixels, left, right);
        if (!(left < right)) continue;
        // Takes the pixels whose middles lie inside: from 10.4 to 20.4 these are 10 to 19.
        const int first = static_cast<int>(left + 0.5f), last = static_cast<int>(right + 0.5f) - 1;
        const int from = std::max(first, patch.left), to = std::min(last, patch.right - 1);
        // The uncut ends go along with from and to, since StampRows works out its steps from them.
        if (from <= to) rows({back, PixelAt(image, 0, row), first, last, from, to, y});
    }
}

// The body of the template stands in this source file, so a new kind of rows needs its own line
// here to link.
template struct OnPlane<ShapeRows>;
template struct OnPlane<StampRows>;

}  // namespace gh
