/*
 * Samples a stamp along one row of the screen, four pixels at a time. The call operator finds the
 * picture's place at both ends of the row through the plane, steps evenly between them in fixed
 * point, and hands over to Paint. A level row of a narrow picture is first mixed from its two
 * picture rows into a buffer, so that Paint has to blend only sideways. Paint then tints, flashes
 * and lays the ink on the target.
 */
#include "engine/display/StampRows.h"

#include <algorithm>

#include "engine/display/Shade.h"

namespace gh {
namespace {

constexpr int kWidestMixed = 256;

using Places = Inks::Ints;

[[gnu::always_inline]] inline Inks::Channels WeightsOf(Places places) {
    // The upper eight bits of the fraction: a place of 1.5 is 98304, which gives 128.
    return Inks::Weights(places >> 8 & 0xFF);
}

// Four pixels of the picture and their neighbours to the right.
struct Pairs {
    Inks::Pixels left, right;

    [[gnu::always_inline]] GH_PIXEL_LOOP static Pairs At(const Ink* picture, Places places) {
        uint64_t pairs[Inks::kCount];
        // One read of eight bytes fetches a pixel and its right neighbour. The shuffles below then
        // sort the even ones to the left and the odd ones to the right.
        for (int i = 0; i < Inks::kCount; ++i) std::memcpy(&pairs[i], picture + places[i], sizeof pairs[i]);
        Inks::Pixels half, rest;
        std::memcpy(&half, pairs, sizeof half);
        std::memcpy(&rest, pairs + 2, sizeof rest);
        return {__builtin_shufflevector(half, rest, 0, 2, 4, 6), __builtin_shufflevector(half, rest, 1, 3, 5, 7)};
    }
};

}  // namespace

StampRows::StampRows(const Stamp::Level& picture, const Shade& shade)
    : picture_(picture), flash_(Ink::Weight(shade.flash)) {
    const Color tint = shade.tint;
    // Ink carries its colours multiplied by alpha, so the tint's alpha goes into each weight: a
    // red at half opacity gives 0.5 for red and for alpha, and 0 for the others.
    const auto weight = [&](float channel) { return Ink::Weight(Ink::Unit(channel) * tint.a); };
    tint_ = {Inks::Join(weight(tint.r), weight(tint.b)), Inks::Join(weight(tint.g), weight(1))};
}

// In pixels of the picture with its border, and never so far out that a neighbour is missing.
Vector2 StampRows::PicturePlace(const PlaneRow& row, int column) const {
    const auto& [across, upward, depth, half, perHalf] = row.back;
    const float x = static_cast<float>(column) + 0.5f, scale = 1 / Unprojection::Form(depth, x, row.y);
    const auto pixels = [](float share, int side) {
        const float whole = static_cast<float>(side), limit = whole + 0.99f;
        // The middle of a picture pixel falls on its whole index in the bordered picture. For a
        // width of 64 the edges lie at 0.5 and 64.5, and the limit keeps the index at 64 or less,
        // so its right neighbour is at most the border at 65.
        return Ink::Unit(((share + 1) / 2 * whole + 0.5f) / limit) * limit + 0.005f;
    };
    return {pixels(Unprojection::Form(across, x, row.y) * scale * perHalf.x, picture_.width),
            pixels(-Unprojection::Form(upward, x, row.y) * scale * perHalf.y, picture_.height)};
}

// Steps evenly from one end to the other, which is exact unless the plane recedes along the row.
GH_PIXEL_LOOP void StampRows::operator()(const PlaneRow& row) const {
    constexpr float kFixedOne = 1 << 16;
    const Vector2 start = PicturePlace(row, row.first) * kFixedOne;
    // Taken over the whole row and not just from..to, so that a row cut into patches meets the
    // same places in each. A row of one pixel would divide by zero without the max.
    const Vector2 step = (PicturePlace(row, row.last) * kFixedOne - start) / std::max(row.last - row.first, 1);
    Way way{static_cast<int>(start.x), static_cast<int>(start.y), static_cast<int>(step.x), static_cast<int>(step.y)};
    way.x += way.stepX * (row.from - row.first);
    way.y += way.stepY * (row.from - row.first);
    const Ink* picture = picture_.pixels.data();
    const int stride = picture_.width + 2;
    // A picture row that is wider than the buffer is blended directly as well.
    if (way.stepY != 0 || stride > kWidestMixed) return Paint<false>(row, picture, way);

    // Unless the picture is turned, a row lies everywhere equally between the same two of the picture.
    uint32_t mixed[kWidestMixed + Inks::kCount];
    const Ink *above = picture + (way.y >> 16) * stride, *below = above + stride;
    const int one = way.x >> 16, other = (way.x + way.stepX * (row.to - row.from)) >> 16;
    const Inks::Channels weights = WeightsOf(Places(way.y));
    // Goes one past the last column because Paint also reads the right neighbour. Columns keep
    // their index in the buffer, and its spare places take what the last group of four writes too
    // far.
    for (int i = std::min(one, other); i <= std::max(one, other) + 1; i += Inks::kCount) {
        const Inks::Pixels pixels = Inks::At(above + i).Towards(Inks::At(below + i), weights).Bits();
        std::memcpy(mixed + i, &pixels, sizeof pixels);
    }
    Paint<true>(row, reinterpret_cast<const Ink*>(mixed), way);
}

// For a level row the picture is the mixed buffer, so places are mere columns and y plays no part.
template <bool kIsLevel>
GH_PIXEL_LOOP void StampRows::Paint(const PlaneRow& row, const Ink* picture, const Way& way) const {
    const int stride = picture_.width + 2;
    uint8_t* target = row.pixels + row.from * 4;
    Places x = way.x + way.stepX * Places{0, 1, 2, 3}, y = way.y + way.stepY * Places{0, 1, 2, 3};
    for (int count = row.to - row.from + 1; count > 0; count -= Inks::kCount, target += Inks::kCount * 4) {
        for (int i = count; i < Inks::kCount; ++i) x[i] = x[0], y[i] = y[0];  // Beyond the row, maybe the picture.
        const Places places = kIsLevel ? x >> 16 : (y >> 16) * stride + (x >> 16);
        const Pairs above = Pairs::At(picture, places);
        Inks left = Inks::Of(above.left), right = Inks::Of(above.right);
        Inks::Pixels any = above.left | above.right;
        if constexpr (!kIsLevel) {
            const Pairs below = Pairs::At(picture + stride, places);
            any |= below.left | below.right;
            left = left.Towards(Inks::Of(below.left), WeightsOf(y));
            right = right.Towards(Inks::Of(below.right), WeightsOf(y));
        }
        // Read before x moves on. The steps come before the early continue, or skipping a clear
        // group would leave the places behind.
        const Inks::Channels weights = WeightsOf(x);
        x += way.stepX * Inks::kCount;
        y += way.stepY * Inks::kCount;
        if (!__builtin_reduce_or(any)) continue;

        Inks ink = left.Towards(right, weights).Times(tint_);
        // The ink's alpha in each channel is white at the same opacity, so a flash whitens the
        // picture and keeps its outline.
        if (flash_) ink = ink.Towards({ink.Alpha(), ink.Alpha()}, flash_);
        ink.PaintOn(target, count);
    }
}

}  // namespace gh
