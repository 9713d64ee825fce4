#pragma once

#include "engine/display/Ink.h"

namespace gh {

// The inks of four pixels side by side, for loops that the compiler cannot vectorise. Each channel has 16 bits, so that
// the processor multiplies all of two pixels at once. The results are those of Ink.
struct Inks {
    static constexpr int kCount = 4;
    using Pixels = uint32_t __attribute__((ext_vector_type(kCount)));
    using Ints = int32_t __attribute__((ext_vector_type(kCount)));
    using Floats = float __attribute__((ext_vector_type(kCount)));
    using Channels = uint16_t __attribute__((ext_vector_type(2 * kCount)));  // Two of each pixel.

    Channels redBlue, greenAlpha;

    [[gnu::always_inline]] static Channels Join(Pixels low, Pixels high) {
        return __builtin_bit_cast(Channels, low | high << 16);
    }
    [[gnu::always_inline]] static Channels Weights(Ints weights) {
        const auto bits = __builtin_bit_cast(Pixels, weights);
        return Join(bits, bits);
    }
    [[gnu::always_inline]] static Inks Of(Pixels bits) {
        return {__builtin_bit_cast(Channels, bits & Ink::kEven), __builtin_bit_cast(Channels, bits >> 8 & Ink::kEven)};
    }
    [[gnu::always_inline]] static Inks At(const Ink* pixels) {
        Pixels bits;
        std::memcpy(&bits, pixels, sizeof bits);
        return Of(bits);
    }
    [[gnu::always_inline]] Pixels Bits() const {
        return __builtin_bit_cast(Pixels, redBlue) | __builtin_bit_cast(Pixels, greenAlpha) << 8;
    }
    [[gnu::always_inline]] Channels Alpha() const { return Weights(__builtin_bit_cast(Ints, greenAlpha) >> 16); }

    [[gnu::always_inline]] Inks Times(const Inks& weights) const {
        return {redBlue * weights.redBlue >> 8, greenAlpha * weights.greenAlpha >> 8};
    }
    [[gnu::always_inline]] Inks Times(Channels weights) const { return Times({weights, weights}); }

    [[gnu::always_inline]] Inks Towards(const Inks& other, Channels weights) const {
        const Channels rest = Ink::kWhole - weights;
        return {(redBlue * rest + other.redBlue * weights) >> 8, (greenAlpha * rest + other.greenAlpha * weights) >> 8};
    }
    [[gnu::always_inline]] Inks Over(const Inks& below) const {
        const Inks seen = below.Times(Ink::kWhole - Alpha());
        return {redBlue + seen.redBlue, greenAlpha + seen.greenAlpha};
    }

    // On so many of the four.
    [[gnu::always_inline]] void PaintOn(uint8_t* pixels, int count = kCount) const {
        if (count < kCount) {
            for (int i = 0; i < count; ++i) Ink{Bits()[i]}.PaintOn(pixels + i * 4);
            return;
        }
        Pixels below;
        std::memcpy(&below, pixels, sizeof below);
        below = Over(Of(below)).Bits();
        std::memcpy(pixels, &below, sizeof below);
    }
};

}  // namespace gh
