/*
 * Measures how far each text on the screen stands out from its ground, and gathers those that fall
 * short. The screen is made coarse for one paint, during which the painter hands each thing it has
 * seen to a callback along with the picture so far. The ground under a text is averaged piece by
 * piece and compared with each of its letter colors, and the worst pair decides. What a text needs
 * depends on its size, weight and outline.
 */
#include "support/FaintTexts.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/display/Palette.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"

namespace gh {
namespace {

constexpr int kRows = 360;  // Of the picture, which is coarse to be quick.

// The screen in less detail, for as long as this lives.
class CoarseScreen {
public:
    // The members are set before this body runs, so they keep the full size for the destructor to
    // put back. A screen of 1920 x 1080 becomes 640 x 360.
    CoarseScreen() { Screen::SetSize(RoundToInt(static_cast<double>(width_) * kRows / height_), kRows); }
    ~CoarseScreen() { Screen::SetSize(width_, height_); }

private:
    const int width_ = Screen::Width(), height_ = Screen::Height();
};

float Luminance(Color color) {
    const auto linear = [](float channel) {
        return channel <= 0.04045f ? channel / 12.92f : std::pow((channel + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

float Contrast(Color one, Color other) {
    // The braces matter: minmax of a list returns values, while minmax of two temporaries would
    // return references that dangle.
    const auto [darker, lighter] = std::minmax({Luminance(one), Luminance(other)});
    // The 0.05 keeps a black color from dividing by zero and sets the top of the scale: 1.05 /
    // 0.05 = 21.
    return (lighter + 0.05f) / (darker + 0.05f);
}

std::vector<Color> LetterColors(const Seen& text) {
    std::vector<Color> colors;
    const auto add = [&](Color color) {
        // Shaded before the search, so two colors that look the same in the end count once.
        color = text.shade(TextColorFor(color));
        if (std::ranges::find(colors, color) == colors.end()) colors.push_back(color);
    };
    if (const auto* label = dynamic_cast<const SpriteText*>(text.renderer)) {
        for (const SpriteText::Line& line : label->Lines()) {
            for (const SpriteText::Run& run : line.runs) {
                // Blanks leave no mark, so the color of a run of them must not count.
                if (!Strings::Trim(run.text).empty()) add(run.color);
            }
        }
    } else if (const auto* shape = dynamic_cast<const MeshRenderer*>(text.renderer)) {
        std::ranges::for_each(shape->mesh->colors, add);
    }
    return colors;
}

Color MeanOf(const Image& picture, const Rect& area) {
    const int left = std::max(static_cast<int>(area.x), 0), right = static_cast<int>(std::ceil(area.Max().x));
    const int bottom = std::max(static_cast<int>(area.y), 0), top = static_cast<int>(std::ceil(area.Max().y));
    int sum[3] = {}, count = 0;
    for (int y = bottom; y < std::min(top, picture.height); ++y) {
        for (int x = left; x < std::min(right, picture.width); ++x, ++count) {
            // Rows are stored from the top while y counts from the bottom: in a picture 360 high,
            // y = 0 reads row 359.
            const uint8_t* pixel = &picture.pixels[((picture.height - 1 - y) * picture.width + x) * 4];
            for (int channel = 0; channel < 3; ++channel) sum[channel] += pixel[channel];
        }
    }
    // An area without pixels gives black instead of a division by zero.
    count = std::max(count, 1);
    return Color::FromBytes(sum[0] / count, sum[1] / count, sum[2] / count);
}

// Of the letters that stand out least, such as those at the end of a half-filled gauge.
float LeastContrast(const Seen& text, const Image& behind) {
    constexpr float kPiece = 9, kMargin = 2;  // Pixels: as wide as two letters, and what is above and below them.
    const Rect shown = text.Shown();
    const Rect letters{shown.x, shown.y + kMargin, shown.width, shown.height - 2 * kMargin};
    const std::vector<Color> colors = LetterColors(text);
    const auto* label = dynamic_cast<const SpriteText*>(text.renderer);
    // The highest contrast there is. It stays when there are no letter colors or no piece to look
    // at, so such a text is never reported.
    float least = 21;
    for (float y = letters.y; y < letters.Max().y; y += kPiece) {
        for (float x = letters.x; x < letters.Max().x; x += kPiece) {
            Color ground = MeanOf(behind, Rect{x, y, kPiece, kPiece}.Intersection(letters));
            // The label's own ground covers the picture as far as its alpha goes; at 0 the
            // picture's mean stays.
            if (label) ground = Lerp(ground, label->groundColor.WithAlpha(1), label->groundColor.a);
            for (const Color color : colors)
                least = std::min(least, Contrast(Lerp(ground, color.WithAlpha(1), color.a), ground));
        }
    }
    return least;
}

float NeededContrast(const Seen& text) {
    constexpr float kUsual = 4.5f, kEasy = 3, kLarge = 36, kLargeInBold = 28;
    const auto* label = dynamic_cast<const SpriteText*>(text.renderer);
    if (!label) return kUsual;
    // Line height times pixels per unit gives pixels, and the camera turns these into world units,
    // the measure of the two limits below.
    const float size = label->BaseLineHeight() * text.plane.PixelsPerUnit().y * text.camera->WorldUnitsPerPixel();
    return label->outlineColor.a > 0 || size >= (label->bold ? kLargeInBold : kLarge) ? kEasy : kUsual;
}

}  // namespace

std::map<const Renderer*, std::string> FaintTexts() {
    // Must stand before the paint; its destructor restores the screen on every way out.
    const CoarseScreen coarse;
    std::map<const Renderer*, std::string> faint;
    PerRun<Painter>().PaintInSteps([&](const Seen& seen, Raster& behind) {
        const auto* label = dynamic_cast<const SpriteText*>(seen.renderer);
        if (seen.Text().empty() || (label && label->stars)) return true;  // Rows of stars are pictures.
        if (seen.shade.tint.a < 1) return false;                          // It comes or goes, maybe with its plate.
        const float contrast = LeastContrast(seen, behind.PictureSoFar()), needed = NeededContrast(seen);
        // Compared before rounding, so a contrast of 4.497 is reported and reads "4.50, not 4.5".
        if (contrast < needed) faint[seen.renderer] = Format(" has a contrast of {0:F2}, not {1:F1}", contrast, needed);
        return false;
    });
    return faint;
}

}  // namespace gh
