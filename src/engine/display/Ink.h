#pragma once

#include <bit>
#include <cstdint>
#include <cstring>

#include "engine/base/Math.h"

// For the loops that touch most pixels; checking each access would make every picture of a test take seconds.
#define GH_PIXEL_LOOP [[clang::no_sanitize("address", "undefined")]]

namespace gh {

// A colour ready for blending: red, green, blue and alpha from the lowest byte up, the first three weighted by the
// last. Its operations work on two channels in each multiplication, and loops over them can be vectorised.
struct Ink {
    static_assert(std::endian::native == std::endian::little);
    static constexpr uint32_t kEven = 0x00FF00FF, kWhole = 256;

    uint32_t bits = 0;

    static float Unit(float value) { return value > 0 ? (value < 1 ? value : 1) : 0; }  // No number gives 0.
    static uint32_t Weight(float share) { return static_cast<uint32_t>(Unit(share) * kWhole); }

    static Ink Of(Color color) {
        const float alpha = Unit(color.a) * 255;
        const auto byte = [&](float channel) { return static_cast<uint32_t>(Unit(channel) * alpha + 0.5f); };
        return {byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(1) << 24};
    }

    [[gnu::always_inline]] uint32_t Alpha() const { return bits >> 24; }
    bool IsOpaque() const { return Alpha() == 255; }

    [[gnu::always_inline]] Ink Times(uint32_t weight) const {
        return {((bits & kEven) * weight >> 8 & kEven) | ((bits >> 8 & kEven) * weight & ~kEven)};
    }

    [[gnu::always_inline]] Ink Towards(Ink other, uint32_t weight) const {
        const uint32_t rest = kWhole - weight;
        return {(((bits & kEven) * rest + (other.bits & kEven) * weight) >> 8 & kEven) |
                (((bits >> 8 & kEven) * rest + (other.bits >> 8 & kEven) * weight) & ~kEven)};
    }

    [[gnu::always_inline]] Ink Over(Ink below) const { return {bits + below.Times(kWhole - Alpha()).bits}; }

    [[gnu::always_inline]] void PaintOn(uint8_t* pixel) const {
        Ink below;
        std::memcpy(&below.bits, pixel, 4);
        below = Over(below);
        std::memcpy(pixel, &below.bits, 4);
    }
};

}  // namespace gh
