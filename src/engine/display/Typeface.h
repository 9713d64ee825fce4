#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

class Stamp;

// The shape of one character at one size: how much of each pixel it covers, row by row from the top.
struct GlyphImage {
    int width = 0, height = 0;
    int left = 0, top = 0;  // From the pen on the base line to the first pixel, y upwards.
    std::vector<uint8_t> coverage;
    uint64_t key = 0;  // Of its character and style.
    int lastUse = 0;   // The picture's number.
};

struct GlyphStyle {
    static constexpr int kPhases = 3;

    int pixelSize = 0;
    bool bold = false;
    bool outline = false;  // The shape widened all round.
    int phase = 0;         // How far into its pixel the pen stands.
};

// The letters and signs that the display draws with: the font files of the settings "font", "bold-font" and
// "sign-font". Texts are measured by engine/view/Font, never by this, so that a machine without the files computes the
// same screens; it shows boxes.
class Typeface {
public:
    static Typeface& Get();
    Typeface();
    ~Typeface();

    float Advance(char32_t character, GlyphStyle style);  // In pixels, from one pen to the next.
    const GlyphImage& Glyph(char32_t character, GlyphStyle style);
    void MakeRoom();  // Between two pictures: when there are many glyphs, those that the last had no use for go.
    bool IsColored(char32_t character) const;
    // Cut to what it covers. A character that the colour font lacks is its letter, white with a dark outline.
    const Stamp& Sign(char32_t character);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace gh
