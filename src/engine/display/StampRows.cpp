#include "engine/display/StampRows.h"

#include <algorithm>

#include "engine/display/Shade.h"

namespace gh {

StampRows::StampRows(const Stamp::Level& picture, const Shade& shade)
    : picture_(picture),
      red_(Ink::Weight(shade.tint.r)),
      green_(Ink::Weight(shade.tint.g)),
      blue_(Ink::Weight(shade.tint.b)),
      alpha_(Ink::Weight(shade.tint.a)),
      flash_(Ink::Weight(shade.flash)) {}

// In pixels of the picture with its border, and never so far out that a neighbour is missing.
Vector2 StampRows::PicturePlace(const PlaneRow& row, int column) const {
    const auto& [across, upward, depth, half] = row.back;
    const float x = static_cast<float>(column) + 0.5f, scale = 1 / Unprojection::Form(depth, x, row.y);
    const auto pixels = [](float share, int side) {
        const float whole = static_cast<float>(side), limit = whole + 0.99f;
        return Ink::Unit(((share + 1) / 2 * whole + 0.5f) / limit) * limit;
    };
    return {pixels(Unprojection::Form(across, x, row.y) * scale / half.x, picture_.width),
            pixels(-Unprojection::Form(upward, x, row.y) * scale / half.y, picture_.height)};
}

GH_PIXEL_LOOP Ink StampRows::Shaded(Ink ink) const {
    const Ink tinted{(ink.bits & 0xFF) * red_ >> 8 | ((ink.bits >> 8 & 0xFF) * green_ & 0xFF00) |
                     ((ink.bits >> 16 & 0xFF) * blue_ & 0xFF00) << 8 | (ink.bits & 0xFF000000)};
    return (flash_ ? tinted.Towards({ink.Alpha() * 0x01010101}, flash_) : tinted).Times(alpha_);
}

// Steps evenly from one end to the other, which is exact unless the plane recedes along the row.
GH_PIXEL_LOOP void StampRows::operator()(const PlaneRow& row) const {
    constexpr float kFixedOne = 1 << 16;
    const Vector2 start = PicturePlace(row, row.first) * kFixedOne;
    const Vector2 step = (PicturePlace(row, row.last) * kFixedOne - start) / std::max(row.last - row.first, 1);
    const int stepX = static_cast<int>(step.x), stepY = static_cast<int>(step.y), stride = picture_.width + 2;
    const bool isPlain = red_ + green_ + blue_ + alpha_ == 4 * Ink::kWhole && flash_ == 0;
    const Ink* pixels = picture_.pixels.data();

    int x = static_cast<int>(start.x), y = static_cast<int>(start.y);
    for (int column = row.first; column <= row.last; ++column, x += stepX, y += stepY) {
        const Ink *above = pixels + std::max(y >> 16, 0) * stride + std::max(x >> 16, 0), *below = above + stride;
        if ((above[0].bits | above[1].bits | below[0].bits | below[1].bits) == 0) continue;
        const uint32_t right = x >> 8 & 0xFF, down = y >> 8 & 0xFF;
        const Ink ink = above[0].Towards(above[1], right).Towards(below[0].Towards(below[1], right), down);
        (isPlain ? ink : Shaded(ink)).PaintOn(row.pixels + column * 4);
    }
}

}  // namespace gh
