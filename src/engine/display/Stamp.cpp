#include "engine/display/Stamp.h"

#include <algorithm>

namespace gh {
namespace {

Stamp::Level Halved(Stamp::Level& full) {
    constexpr uint32_t kHalf = Ink::kWhole / 2;
    Stamp::Level half((full.width + 1) / 2, (full.height + 1) / 2);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const auto pair = [&](int row) { return full.At(2 * x, row).Towards(full.At(2 * x + 1, row), kHalf); };
            half.At(x, y) = pair(2 * y).Towards(pair(2 * y + 1), kHalf);
        }
    }
    return half;
}

Stamp::Level RoundLight() {
    constexpr int kSide = 64;
    Stamp::Level light(kSide, kSide);
    for (int y = 0; y < kSide; ++y) {
        for (int x = 0; x < kSide; ++x) {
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
    return *std::find_if(levels_.begin(), levels_.end() - 1,
                         [&](const Level& level) { return static_cast<float>(level.width) < 1.9f * pixelWidth; });
}

}  // namespace gh
