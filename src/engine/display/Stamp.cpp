/*
 * Builds the halved copies of a picture and picks the one that suits the size on the screen. The
 * constructor halves until the width is 8 or less, and For returns the first copy that is not much
 * too large. There is at least one level, which both Aspect and For rely on.
 */
#include "engine/display/Stamp.h"

#include <algorithm>

namespace gh {
namespace {

GH_PIXEL_LOOP Stamp::Level Halved(Stamp::Level& full) {
    constexpr uint32_t kHalf = Ink::kWhole / 2;
    const int width = (full.width + 1) / 2, height = (full.height + 1) / 2;
    Stamp::Level half(width, height);
    for (int y = 0; y < height; ++y) {
        // With an odd size the last pair reaches into the clear border: a width of 9 gives 5
        // columns, and the fifth blends column 8 with the border.
        const Ink *upper = &full.At(0, 2 * y), *lower = &full.At(0, 2 * y + 1);
        Ink* row = &half.At(0, y);
        const auto pair = [](const Ink* pixels) { return pixels[0].Towards(pixels[1], kHalf); };
        for (int x = 0; x < width; ++x) row[x] = pair(upper + 2 * x).Towards(pair(lower + 2 * x), kHalf);
    }
    return half;
}

Stamp::Level RoundLight() {
    constexpr int kSide = 64;
    Stamp::Level light(kSide, kSide);
    for (int y = 0; y < kSide; ++y) {
        for (int x = 0; x < kSide; ++x) {
            // Measured from the middles of the pixels, so the light is symmetric. The corners fall
            // below 0 and are clamped to clear.
            const float inside = Clamp01(1 - Vector2{2.f * x + 1 - kSide, 2.f * y + 1 - kSide}.Length() / kSide);
            light.At(x, y) = Ink::Of(Color::White().WithAlpha(inside * inside * (3 - 2 * inside)));
        }
    }
    return light;
}

}  // namespace

Stamp::Stamp(Level full) {
    levels_.push_back(std::move(full));
    while (levels_.back().width > 8) levels_.push_back(Halved(levels_.back()));
}

const Stamp& Stamp::Glow() {
    static const Stamp glow(RoundLight());
    return glow;
}

float Stamp::Aspect() const {
    return static_cast<float>(levels_.front().width) / static_cast<float>(levels_.front().height);
}

// Blending four neighbours copes with a picture that is up to twice too large.
const Stamp::Level& Stamp::For(float pixelWidth) const {
    // A picture of 64 shown 20 pixels wide has a limit of 38, so the copy of 32 is taken. The last
    // level is kept out of the search and is the answer when none fits.
    return *std::find_if(levels_.begin(), levels_.end() - 1,
                         [&](const Level& level) { return static_cast<float>(level.width) < 1.9f * pixelWidth; });
}

}  // namespace gh
