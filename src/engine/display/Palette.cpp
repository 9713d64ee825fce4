#include "engine/display/Palette.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/scene/TemplateStyles.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

// In the colour space OKLab, where distances are as large as an eye finds them. The hue says what a text means, so
// lightness counts little.
Vector3 Perceived(Color color) {
    constexpr float kLightness = 0.55f;
    const auto light = [](float channel) { return std::pow(Clamp01(channel), 2.2f); };
    const float r = light(color.r), g = light(color.g), b = light(color.b);
    const float l = std::cbrt(0.4122f * r + 0.5363f * g + 0.0514f * b);
    const float m = std::cbrt(0.2119f * r + 0.6807f * g + 0.1074f * b);
    const float s = std::cbrt(0.0883f * r + 0.2817f * g + 0.63f * b);
    return {kLightness * (0.2105f * l + 0.7936f * m - 0.0041f * s), 1.978f * l - 2.4286f * m + 0.4506f * s,
            0.0259f * l + 0.7828f * m - 0.8087f * s};
}

struct Palette {
    struct Entry {
        Color color;
        Vector3 perceived;
    };
    std::vector<Entry> entries;

    Palette() {
        std::vector<Color> colors;
        ReadValue(TemplateStyles::Constant("$texts"), colors);
        for (const Color color : colors) entries.push_back({color, Perceived(color)});
    }
};

}  // namespace

Color TextColorFor(Color asked) {
    const std::vector<Palette::Entry>& palette = PerRun<Palette>().entries;
    const bool isListed = std::ranges::find(palette, asked.WithAlpha(1), &Palette::Entry::color) != palette.end();
    if (palette.empty() || isListed) return asked;
    const Vector3 wish = Perceived(asked);
    const auto difference = [&](const Palette::Entry& entry) { return (entry.perceived - wish).Length(); };
    return std::ranges::min(palette, {}, difference).color.WithAlpha(asked.a);
}

}  // namespace gh
