#include "engine/display/Raster.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

#include "engine/display/Typeface.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

// A colour ready for blending: its bytes in the image's order, and its weight from 0 to 256.
struct Ink {
    uint32_t pixel, weight;

    explicit Ink(Color color) : weight(TruncateToInt(Clamp01(color.a) * 256)) {
        const auto byte = [](float channel) {
            return static_cast<uint8_t>(TruncateToInt(Clamp01(channel) * 255 + 0.5f));
        };
        pixel = std::bit_cast<uint32_t>(std::array<uint8_t, 4>{byte(color.r), byte(color.g), byte(color.b), 255});
    }
};

// Mixes two channels in each multiplication. A loop over it is simple enough for the compiler to vectorise.
void Blend(uint8_t* at, uint32_t pixel, uint32_t weight) {
    constexpr uint32_t kEven = 0x00FF00FF;
    uint32_t below;
    std::memcpy(&below, at, 4);
    const uint32_t even = ((pixel & kEven) * weight + (below & kEven) * (256 - weight)) >> 8 & kEven;
    const uint32_t odd = ((pixel >> 8 & kEven) * weight + (below >> 8 & kEven) * (256 - weight)) & ~kEven;
    below = even | odd;
    std::memcpy(at, &below, 4);
}

// The one loop that touches most pixels; checking each access would make every picture of a test take seconds.
[[clang::no_sanitize("address", "undefined")]] void FillRow(uint8_t* at, int count, Ink ink) {
    if (ink.weight == 256) {
        for (int i = 0; i < count; ++i) std::memcpy(at + i * 4, &ink.pixel, 4);
    } else {
        for (int i = 0; i < count; ++i) Blend(at + i * 4, ink.pixel, ink.weight);
    }
}

// Far outside any image, and small enough to add and subtract.
int ToPixel(float place) {
    return std::clamp(FloorToInt(place + 0.5), -1'000'000, 1'000'000);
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

void Raster::Fill(const Rect& area, Color color, float cornerRadius) {
    const Ink ink(color);
    const Box whole = ToBox(area), box = Visible(whole);
    const float radius = std::min({cornerRadius, area.width / 2, area.height / 2});
    for (int y = box.top; y < box.bottom && ink.weight > 0; ++y) {
        const float intoCorner = radius - static_cast<float>(std::min(y - whole.top, whole.bottom - 1 - y)) - 0.5f;
        const int inset = intoCorner > 0 ? ToPixel(radius - std::sqrt(radius * radius - intoCorner * intoCorner)) : 0;
        const int left = std::max(box.left, whole.left + inset), right = std::min(box.right, whole.right - inset);
        if (left < right) FillRow(At(left, y), right - left, ink);
    }
}

void Raster::Outline(const Rect& area, Color color, float thickness) {
    const float inner = area.height - 2 * thickness;
    Fill({area.x, area.y, area.width, thickness}, color);
    Fill({area.x, area.Max().y - thickness, area.width, thickness}, color);
    Fill({area.x, area.y + thickness, thickness, inner}, color);
    Fill({area.Max().x - thickness, area.y + thickness, thickness, inner}, color);
}

void Raster::Blit(const Rect& area, const Texture& texture, const Rect& uv, Color tint) {
    const Box whole = ToBox(area), box = Visible(whole);
    const auto share = [](int place, int from, int to) {
        return (place - from + 0.5f) / static_cast<float>(to - from);
    };
    for (int y = box.top; y < box.bottom; ++y) {
        const float v = uv.y + uv.height * (1 - share(y, whole.top, whole.bottom));
        for (int x = box.left; x < box.right; ++x) {
            const Ink ink(texture.Sample({uv.x + uv.width * share(x, whole.left, whole.right), v}) * tint);
            Blend(At(x, y), ink.pixel, ink.weight);
        }
    }
}

void Raster::Letter(char32_t character, Vector2 pen, float room, float size, Color color) {
    if (Rect{pen.x - size, pen.y - size, room + 2 * size, 2 * size}.Intersection(clip).IsEmpty()) return;
    const GlyphImage& glyph = Typeface::Get().Glyph(character, RoundToInt(size));
    const int left = ToPixel(pen.x + (room - glyph.advance) / 2) + glyph.left;
    const int top = image_.height - ToPixel(pen.y) - glyph.top;
    const Box box = Visible({left, top, left + glyph.width, top + glyph.height});
    const Ink ink(color);
    for (int y = box.top; y < box.bottom; ++y) {
        for (int x = box.left; x < box.right; ++x) {
            const uint32_t coverage = glyph.coverage[(y - top) * glyph.width + x - left];
            if (coverage) Blend(At(x, y), ink.pixel, ink.weight * coverage / 255);
        }
    }
}

}  // namespace gh
