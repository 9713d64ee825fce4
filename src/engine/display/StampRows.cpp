#include "engine/display/StampRows.h"

#include <algorithm>

#include "engine/display/Shade.h"

namespace gh {

namespace {

// Two pixels side by side, or one twice. The processor works on all their channels at once.
using PairBytes = uint8_t __attribute__((ext_vector_type(8)));
using PairChannels = uint16_t __attribute__((ext_vector_type(8)));

[[gnu::always_inline]] inline PairChannels Widened(uint64_t pixels) {
    return __builtin_convertvector(__builtin_bit_cast(PairBytes, pixels), PairChannels);
}

[[gnu::always_inline]] inline PairChannels Mixed(PairChannels from, PairChannels to, uint16_t weight) {
    return (from * static_cast<uint16_t>(Ink::kWhole - weight) + to * weight) >> 8;
}

PairChannels WeightsOf(Color tint) {
    const auto weight = [&](float channel) { return static_cast<uint16_t>(Ink::Weight(Ink::Unit(channel) * tint.a)); };
    return {weight(tint.r), weight(tint.g), weight(tint.b), weight(1), 0, 0, 0, 0};
}

}  // namespace

// In pixels of the picture with its border, and never so far out that a neighbour is missing.
Vector2 StampRows::PicturePlace(const PlaneRow& row, int column) const {
    const auto& [across, upward, depth, half, perHalf] = row.back;
    const float x = static_cast<float>(column) + 0.5f, scale = 1 / Unprojection::Form(depth, x, row.y);
    const auto pixels = [](float share, int side) {
        const float whole = static_cast<float>(side), limit = whole + 0.99f;
        return Ink::Unit(((share + 1) / 2 * whole + 0.5f) / limit) * limit + 0.005f;
    };
    return {pixels(Unprojection::Form(across, x, row.y) * scale * perHalf.x, picture_.width),
            pixels(-Unprojection::Form(upward, x, row.y) * scale * perHalf.y, picture_.height)};
}

// Steps evenly from one end to the other, which is exact unless the plane recedes along the row.
GH_PIXEL_LOOP void StampRows::operator()(const PlaneRow& row) const {
    constexpr float kFixedOne = 1 << 16;
    const Vector2 start = PicturePlace(row, row.first) * kFixedOne;
    const Vector2 step = (PicturePlace(row, row.last) * kFixedOne - start) / std::max(row.last - row.first, 1);
    const int stepX = static_cast<int>(step.x), stepY = static_cast<int>(step.y), stride = picture_.width + 2;
    const PairChannels tint = WeightsOf(shade_.tint);
    const uint16_t flash = Ink::Weight(shade_.flash);
    const Ink* picture = picture_.pixels.data();
    uint8_t *target = row.pixels + row.first * 4, *const last = row.pixels + row.last * 4;

    for (int x = static_cast<int>(start.x), y = static_cast<int>(start.y); target <= last;
         target += 4, x += stepX, y += stepY) {
        uint64_t above, below;
        const Ink* nearest = picture + (y >> 16) * stride + (x >> 16);
        std::memcpy(&above, nearest, 8);
        std::memcpy(&below, nearest + stride, 8);
        if ((above | below) == 0) continue;

        const PairChannels pair = Mixed(Widened(above), Widened(below), y >> 8 & 0xFF);
        PairChannels ink = Mixed(pair, pair.s45670123, x >> 8 & 0xFF) * tint >> 8;
        if (flash) ink = Mixed(ink, ink.s33333333, flash);
        uint32_t under;
        std::memcpy(&under, target, 4);
        const PairBytes result =
            __builtin_convertvector(ink + (Widened(under) * (256 - ink.s33333333) >> 8), PairBytes);
        std::memcpy(target, &result, 4);
    }
}

}  // namespace gh
