#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace gh {

class Material;

enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };

// One character at one size, in whole pixels from the pen on the base line.
struct Glyph {
    int advance = 0;
    int minX = 0, maxX = 0, minY = 0, maxY = 0;
    Vector2 uvBottomLeft, uvBottomRight, uvTopRight, uvTopLeft;
};

// Measures text by a fixed table, so that lines break at the same places on every machine. A text is as wide as the sum
// of its characters; those of East Asian scripts are twice as wide as a Latin letter, and combining marks take no room.
// Every character is always there: none has to be requested, and the font's texture is never rebuilt.
class Font : public Asset {
public:
    // The height of a line and of its part above the base line, in font sizes.
    static constexpr float kLineHeight = 1.17f;
    static constexpr float kAscent = 0.93f;

    std::shared_ptr<Material> material;

    Font();
    static const std::shared_ptr<Font>& Default();

    static float Advance(char32_t character, float size, FontStyle style = FontStyle::Normal);
    static float Width(std::string_view line, float size, FontStyle style = FontStyle::Normal);
    static Glyph GlyphOf(char32_t character, int size, FontStyle style = FontStyle::Normal);

    // Each character has a cell of its own in the font's texture. This is the one at a texture coordinate: whoever
    // draws a mesh of glyph quads finds their characters so, also when a quad was clipped.
    static char32_t CharacterAt(Vector2 uv);
    static FontStyle StyleAt(Vector2 uv);  // Normal or bold.
};

}  // namespace gh
