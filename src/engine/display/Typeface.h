#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

// The shape of one character at one size: how much of each pixel it covers, row by row from the top.
struct GlyphImage {
    int width = 0, height = 0;
    int left = 0, top = 0;  // From the pen on the base line to the first pixel, y upwards.
    float advance = 0;
    std::vector<uint8_t> coverage;
};

// The letters that the display draws with: the font file of the setting "font". Texts are measured by engine/view/Font,
// never by this, so that a machine without the file computes the same screens; it shows boxes for letters.
class Typeface {
public:
    static Typeface& Get();
    Typeface();
    ~Typeface();

    const GlyphImage& Glyph(char32_t character, int pixelSize);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace gh
