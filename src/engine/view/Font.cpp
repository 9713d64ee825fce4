/*
 * Measures characters by tables instead of a font file, and gives each a cell in an imagined
 * texture. Advance, Width and GlyphOf share MetricsOf for the lookup and WidthScale for the size,
 * so they agree but for rounding. GlyphOf turns a code point and its boldness into texture
 * coordinates; CharacterAt and StyleAt turn such coordinates back, so the grid constants must
 * serve both directions.
 */
#include "engine/view/Font.h"

#include <algorithm>
#include <array>

#include "engine/base/PerRun.h"
#include "engine/text/Utf.h"
#include "engine/view/Material.h"

namespace gh {
namespace {

// In hundredths of the font size.
struct Metrics {
    // The advance moves the pen; the other four are the edges of the glyph's box, measured from
    // the pen and the base line. A negative minY reaches below the line, as the -21 of "g" does.
    int advance, minX, maxX, minY, maxY;
};

// From the blank to the tilde.
constexpr std::array<Metrics, 95> kAscii = {{
    {32, 0, 0, 0, 0},     {40, 15, 25, 0, 73},   {46, 10, 36, 46, 73},  {84, 8, 76, 0, 72},     {64, 8, 55, -15, 76},
    {95, 6, 90, -1, 74},  {78, 6, 75, -1, 74},   {27, 10, 18, 46, 73},  {39, 9, 31, -13, 76},   {39, 8, 30, -13, 76},
    {50, 3, 47, 29, 74},  {84, 11, 73, 0, 63},   {32, 8, 22, -12, 12},  {36, 5, 31, 23, 31},    {32, 11, 21, 0, 12},
    {34, 0, 34, -9, 73},  {64, 7, 57, -1, 74},   {64, 11, 54, 0, 73},   {64, 7, 54, 0, 74},     {64, 8, 56, -1, 74},
    {64, 5, 58, 0, 73},   {64, 8, 55, -1, 73},   {64, 7, 57, -1, 74},   {64, 8, 55, 0, 73},     {64, 7, 57, -1, 74},
    {64, 6, 57, -1, 74},  {34, 12, 22, 0, 52},   {34, 8, 22, -12, 52},  {84, 11, 73, 5, 58},    {84, 11, 73, 17, 45},
    {84, 11, 73, 5, 58},  {53, 7, 46, 0, 74},    {100, 7, 93, -17, 70}, {68, 1, 68, 0, 73},     {69, 10, 62, 0, 73},
    {70, 6, 64, -1, 74},  {77, 10, 71, 0, 73},   {63, 10, 57, 0, 73},   {58, 10, 52, 0, 73},    {77, 6, 69, -1, 74},
    {75, 10, 65, 0, 73},  {29, 10, 20, 0, 73},   {29, -5, 20, -20, 73}, {66, 10, 68, 0, 73},    {56, 10, 55, 0, 73},
    {86, 10, 77, 0, 73},  {75, 10, 65, 0, 73},   {79, 6, 73, -1, 74},   {60, 10, 57, 0, 73},    {79, 6, 73, -13, 74},
    {69, 10, 67, 0, 73},  {63, 7, 58, -1, 74},   {61, 0, 61, 0, 73},    {73, 9, 65, -1, 73},    {68, 1, 68, 0, 73},
    {99, 3, 96, 0, 73},   {69, 3, 65, 0, 73},    {61, 0, 61, 0, 73},    {69, 4, 64, 0, 73},     {39, 9, 29, -13, 76},
    {34, 0, 34, -9, 73},  {39, 10, 30, -13, 76}, {84, 11, 73, 46, 73},  {50, -1, 51, -24, -17}, {50, 8, 32, 62, 80},
    {61, 6, 52, -1, 56},  {63, 9, 58, -1, 76},   {55, 6, 49, -1, 56},   {63, 6, 54, -1, 76},    {62, 6, 56, -1, 56},
    {35, 2, 37, 0, 76},   {63, 6, 54, -21, 56},  {63, 9, 55, 0, 76},    {28, 9, 18, 0, 76},     {28, -2, 18, -21, 76},
    {58, 9, 58, 0, 76},   {28, 9, 18, 0, 76},    {97, 9, 89, 0, 56},    {63, 9, 55, 0, 56},     {61, 6, 56, -1, 56},
    {63, 9, 58, -21, 56}, {63, 6, 54, -21, 56},  {41, 9, 41, 0, 56},    {52, 5, 47, -1, 56},    {39, 3, 37, 0, 70},
    {63, 8, 54, -1, 56},  {59, 3, 56, 0, 55},    {82, 4, 78, 0, 55},    {59, 3, 56, 0, 55},     {59, 3, 56, -21, 55},
    {52, 4, 48, 0, 55},   {64, 12, 51, -16, 76}, {34, 13, 21, -24, 76}, {64, 12, 51, -16, 76},  {84, 11, 73, 23, 40},
}};

// Neither moves the pen nor covers any area.
constexpr Metrics kNothing = {0, 0, 0, 0, 0};
constexpr Metrics kNarrow = {60, 5, 55, 0, 73};
// Its advance is twice the 60 of kNarrow.
constexpr Metrics kWide = {120, 10, 110, -12, 88};
constexpr Metrics kSign = {100, 3, 97, -10, 84};
// With no advance and a box left of the pen, a mark lands on the letter that was just passed.
constexpr Metrics kMarkAbove = {0, -45, -10, 60, 80};
// The cell of a Thai mark takes in the room of its letter.
constexpr Metrics kThaiAbove = {0, -45, -10, 0, 80};
// Starts at -28 to hold the mark under the base line, and rises to 50 to take in the letter.
constexpr Metrics kThaiBelow = {0, -35, -10, -28, 50};

// Both ends belong to the block.
struct Block {
    char32_t first, last;
    Metrics metrics;
};

// Whatever is not listed is narrow.
constexpr Block kBlocks[] = {
    {0x0000, 0x001F, kNothing},    // controls
    {0x007F, 0x009F, kNothing},    // controls
    {0x00A0, 0x00A0, kAscii[0]},   // the blank that does not break
    {0x0300, 0x036F, kMarkAbove},  // accents
    {0x0E31, 0x0E31, kThaiAbove},  // Thai vowels and tones
    {0x0E34, 0x0E37, kThaiAbove},  // Thai vowels and tones
    {0x0E38, 0x0E3A, kThaiBelow},  // Thai vowels and tones
    {0x0E47, 0x0E4E, kThaiAbove},  // Thai vowels and tones
    {0x1100, 0x115F, kWide},       // Korean letters
    {0x200B, 0x200F, kNothing},    // joiners and direction marks
    {0x2600, 0x27BF, kSign},       // stars, swords and other signs
    {0x2B00, 0x2BFF, kSign},       // more of them
    {0x2E80, 0xA4CF, kWide},       // Chinese and Japanese
    {0xAC00, 0xD7A3, kWide},       // Korean syllables
    {0xF900, 0xFAFF, kWide},       // Chinese and Japanese
    {0xFE00, 0xFE0F, kNothing},    // variation selectors
    {0xFF01, 0xFF60, kWide},       // full-width forms
    {0x1F000, 0x3FFFD, kWide},     // emoji and rare ideographs
};

// Applies to widths alone; a bold glyph is as high as a normal one.
constexpr float kBoldWidening = 1.1f;

// The texture is a grid with a cell for every code point, and above these the bold ones. Glyphs keep off the edges of
// their cells.
constexpr int kColumns = 1024, kRows = 4096, kBoldRow = 2048;
// An eighth of a cell on each side. Without it the right edge of a glyph would lie on the border
// and be read as the next column: the edge of column 65 is at 65.875, which still rounds down to
// 65.
constexpr float kCellMargin = 0.125f;

Metrics MetricsOf(char32_t character) {
    // The 95 entries run from 32 to 126, so the difference is a valid index.
    if (character >= ' ' && character <= '~') return kAscii[character - ' '];
    for (const Block& block : kBlocks) {
        // The blocks are searched in order and the first match counts.
        if (character >= block.first && character <= block.last) return block.metrics;
    }
    return kNarrow;
}

// Italic alone is not bold, so it has the widths and the cells of the normal style.
bool IsBold(FontStyle style) {
    return style == FontStyle::Bold || style == FontStyle::BoldAndItalic;
}

// The factor from hundredths of the font size to pixels: 0.2 at size 20, and 0.22 when bold.
float WidthScale(float size, FontStyle style) {
    return size / 100 * (IsBold(style) ? kBoldWidening : 1);
}

int RowAt(Vector2 uv) {
    // Clamped, since a coordinate of exactly 1 would give row 4096, one past the last.
    return std::clamp(FloorToInt(uv.y * kRows), 0, kRows - 1);
}

struct DefaultFont {
    std::shared_ptr<Font> font = std::make_shared<Font>();
};

}  // namespace

Font::Font() : material(std::make_shared<Material>()) {
    name = "Font";
    material->name = "Font Material";
}

const std::shared_ptr<Font>& Font::Default() {
    return PerRun<DefaultFont>().font;
}

float Font::Advance(char32_t character, float size, FontStyle style) {
    return MetricsOf(character).advance * WidthScale(size, style);
}

float Font::Width(std::string_view line, float size, FontStyle style) {
    // Summed unscaled and without rounding, while GlyphOf rounds every advance. Ten "A" at size 20
    // are 136 wide here, but their glyphs advance 14 each, 140 in all. Take removes the character
    // it returns, which ends the loop.
    float hundredths = 0;
    while (!line.empty()) hundredths += MetricsOf(Utf::Take(line)).advance;
    return hundredths * WidthScale(size, style);
}

Glyph Font::GlyphOf(char32_t character, int size, FontStyle style) {
    const Metrics metrics = MetricsOf(character);
    const float wide = WidthScale(size, style), high = size / 100.f;
    // U+4E2D is 20013, so column 557 of row 19, or of row 2067 when bold. The highest code point,
    // 0x10FFFF, falls in row 1087, so normal characters never reach the bold rows.
    const int column = character % kColumns, row = character / kColumns + (IsBold(style) ? kBoldRow : 0);
    const float left = (column + kCellMargin) / kColumns, right = (column + 1 - kCellMargin) / kColumns;
    const float bottom = (row + kCellMargin) / kRows, top = (row + 1 - kCellMargin) / kRows;
    return {.advance = RoundToInt(metrics.advance * wide),
            .minX = RoundToInt(metrics.minX * wide),
            .maxX = RoundToInt(metrics.maxX * wide),
            .minY = RoundToInt(metrics.minY * high),
            .maxY = RoundToInt(metrics.maxY * high),
            .uvBottomLeft = {left, bottom},
            .uvBottomRight = {right, bottom},
            .uvTopRight = {right, top},
            .uvTopLeft = {left, top}};
}

char32_t Font::CharacterAt(Vector2 uv) {
    // The remainder folds the bold rows onto the normal ones: row 2067 becomes 19, and 19 * 1024 +
    // 557 is 20013 again. The column is clamped for the same reason as the row.
    return RowAt(uv) % kBoldRow * kColumns + std::clamp(FloorToInt(uv.x * kColumns), 0, kColumns - 1);
}

FontStyle Font::StyleAt(Vector2 uv) {
    // Italic leaves no trace in the coordinates, so bold italic is reported as bold.
    return RowAt(uv) < kBoldRow ? FontStyle::Normal : FontStyle::Bold;
}

}  // namespace gh
