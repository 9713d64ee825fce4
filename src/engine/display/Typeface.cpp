/*
 * Turns characters into coverage images and coloured stamps by means of FreeType, and keeps the
 * results. A glyph is made in two steps: LetterOf loads or widens the outline once for each size
 * and style, and Render draws it at one of several phases. Signs take the colour font's bitmap if
 * there is one, otherwise two glyphs laid over each other. Where a font or shape is missing, boxes
 * and a rough advance take its place. MakeRoom ends a picture, and glyph references may not be
 * kept across it.
 */
#include "engine/display/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/display/Stamp.h"
#include "engine/io/Settings.h"

namespace gh {
namespace {

constexpr int kLargestSize = 400;
constexpr int kLetterSignSize = 96;
constexpr size_t kMostGlyphsKept = 20'000;  // All screens together have three quarters of them.
constexpr int kSubpixels = 64;              // The font library's unit of length.

// Stands on the base line, as top equals the height: size 30 gives 15 by 20 pixels, half covered.
// A space stays blank but keeps its measures.
GlyphImage Box(char32_t character, int size) {
    GlyphImage box{size / 2, size * 2 / 3, 0, size * 2 / 3};
    box.coverage.assign(box.width * box.height, character == U' ' ? 0 : 128);
    return box;
}

struct FreeShape {
    void operator()(FT_Glyph shape) const { FT_Done_Glyph(shape); }
};
using LetterShape = std::unique_ptr<FT_GlyphRec, FreeShape>;

// At one size. It has no shape where the font lacks it.
struct Letter {
    LetterShape shape;
    float advance = 0;
};

uint64_t KeyOf(char32_t character, GlyphStyle style) {
    // The fields must not overlap: two flags, two bits of phase, the size from bit 8, the
    // character from bit 32. Size 16, bold, phase 1 gives 4096 + 4 + 2 = 4102 in the lower half.
    return uint64_t{character} << 32 | style.pixelSize << 8 | style.phase << 2 | style.bold << 1 | style.outline;
}

GlyphImage CopyOf(const FT_BitmapGlyphRec& drawn) {
    const FT_Bitmap& bitmap = drawn.bitmap;
    GlyphImage glyph{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), drawn.left, drawn.top};
    for (int y = 0; y < glyph.height; ++y) {
        // Steps by the pitch, as rows in the bitmap may be longer than its width.
        const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
        glyph.coverage.insert(glyph.coverage.end(), row, row + glyph.width);
    }
    return glyph;
}

// The colour font has blue first, and room around its signs.
GH_PIXEL_LOOP Stamp::Level Cropped(const FT_Bitmap& bitmap) {
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    const auto row = [&](int y) { return reinterpret_cast<const uint32_t*>(bitmap.buffer + y * bitmap.pitch); };
    // Each column and row gathers its pixels by OR, so its alpha is zero only if that of all its
    // pixels is.
    std::vector<uint32_t> inColumns(width), inRows(height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) inColumns[x] |= row(y)[x], inRows[y] |= row(y)[x];
    }
    // Gives the first covered line and the length up to the last: with 2 and 4 covered, (2, 3). If
    // none is, both searches stop at the end and the length is 0; the sign then becomes a single
    // pixel.
    const auto extent = [](const std::vector<uint32_t>& lines) {
        const auto isCovered = [](uint32_t pixels) { return pixels >> 24 != 0; };
        const auto first = std::ranges::find_if(lines, isCovered);
        const auto end = std::find_if(lines.rbegin(), std::reverse_iterator(first), isCovered).base();
        return std::pair(static_cast<int>(first - lines.begin()), static_cast<int>(end - first));
    };
    const auto [left, columns] = extent(inColumns);
    const auto [top, rows] = extent(inRows);
    Stamp::Level sign(std::max(columns, 1), std::max(rows, 1));
    for (int y = 0; y < rows; ++y) {
        const uint32_t* from = row(top + y) + left;
        Ink* to = &sign.At(0, y);
        for (int x = 0; x < columns; ++x) {
            // Swaps the lowest and third bytes and leaves green and alpha: 0xFF102030 becomes
            // 0xFF302010.
            to[x] = {(from[x] & 0xFF00FF00) | (from[x] & 0xFF) << 16 | (from[x] >> 16 & 0xFF)};
        }
    }
    return sign;
}

Stamp::Level Outlined(const GlyphImage& letter, const GlyphImage& outline) {
    Stamp::Level sign(std::max(outline.width, 1), std::max(outline.height, 1));
    const auto paint = [&](const GlyphImage& glyph, Color color) {
        // Both glyphs are placed by their distance from the same pen. With left 5 against the
        // outline's 2, the letter starts in column 3; with top 66 against 70, in row 4. The loops
        // cut off what would fall outside the sign.
        const int left = glyph.left - outline.left, top = outline.top - glyph.top;
        for (int y = std::max(-top, 0); y < std::min(glyph.height, sign.height - top); ++y) {
            for (int x = std::max(-left, 0); x < std::min(glyph.width, sign.width - left); ++x) {
                Ink& below = sign.At(left + x, top + y);
                below = Ink::Of(color.WithAlpha(glyph.coverage[y * glyph.width + x] / 255.f)).Over(below);
            }
        }
    };
    paint(outline, Color::FromBytes(30, 24, 36));
    paint(letter, Color::White());
    return sign;
}

}  // namespace

struct Typeface::State {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    FT_Face plain = nullptr, bold = nullptr, colored = nullptr;
    std::unordered_map<uint64_t, GlyphImage> glyphs;
    std::unordered_map<uint64_t, Letter> letters;  // From whose shapes the glyphs are drawn.
    int picture = 0;
    std::unordered_map<char32_t, Stamp> signs;

    // Gives null after the warning, so whoever uses a face has to check it first.
    FT_Face Open(const std::string& setting, const std::string& usualFile) const {
        const std::string file = Settings::Get(setting, "/usr/share/fonts/truetype/" + usualFile);
        FT_Face face = nullptr;
        if (!library || FT_New_Face(library, file.c_str(), 0, &face)) {
            Log::Warning("the font " + file + " cannot be read; name another with --" + setting + " FILE");
        }
        return face;
    }

    // Which phase makes no difference.
    const Letter& LetterOf(char32_t character, GlyphStyle style) {
        style.phase = 0;
        const auto [place, isNew] = letters.try_emplace(KeyOf(character, style));
        // Widened calls this method again and may insert another letter. The reference outlasts a
        // rehash of the map, while the iterator would not.
        Letter& letter = place->second;
        if (isNew) letter = style.outline ? Widened(character, style) : Load(character, style);
        return letter;
    }

    Letter Load(char32_t character, GlyphStyle style) const {
        // A character that the bold font lacks is taken from the plain one.
        const FT_Face face = style.bold && bold && FT_Get_Char_Index(bold, character) ? bold : plain;
        FT_Glyph shape = nullptr;
        // The size is a state of the face, which all letters share, so it is set before each load.
        if (!face || FT_Set_Pixel_Sizes(face, 0, style.pixelSize) ||
            FT_Load_Char(face, character, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
            FT_Get_Glyph(face->glyph, &shape)) {
            return {nullptr, style.pixelSize * 0.6f};
        }
        // The advance comes in 16.16 fixed point: 655360 is 10 pixels.
        return {LetterShape(shape), static_cast<float>(face->glyph->linearHoriAdvance) / 65536};
    }

    Letter Widened(char32_t character, GlyphStyle style) {
        style.outline = false;
        const Letter& letter = LetterOf(character, style);
        FT_Glyph shape = letter.shape.get();
        // A fourteenth of the size, but at least 1.25 pixels: size 28 gives 128 units, or 2
        // pixels, while size 14 would give 64 and is raised to 80.
        const int width = std::max(style.pixelSize * kSubpixels / 14, kSubpixels * 5 / 4);
        FT_Stroker_Set(stroker, width, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // The plain letter keeps its own shape, as the call is told not to destroy it. Only on
        // success does the pointer name a new shape; owning it after a failure would free the
        // plain one twice.
        const bool isWidened = shape && !FT_Glyph_StrokeBorder(&shape, stroker, false, false);
        return {LetterShape(isWidened ? shape : nullptr), letter.advance};
    }

    GlyphImage Render(char32_t character, GlyphStyle style) {
        FT_Glyph glyph = LetterOf(character, style).shape.get();
        // Phase 1 of 3 moves the pen by 21 of 64 units, about a third of a pixel.
        FT_Vector pen{style.phase * kSubpixels / GlyphStyle::kPhases, 0};
        if (!glyph || FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_LIGHT, &pen, false))
            return Box(character, style.pixelSize);
        // The bitmap is a new object to be freed here; the outline stays with its Letter for other
        // phases.
        const LetterShape drawn(glyph);
        return CopyOf(*reinterpret_cast<FT_BitmapGlyph>(glyph));
    }

    bool LoadColored(char32_t character) const {
        // The bitmap stays in the face's slot until the next load. The check of its mode lets
        // Cropped read four bytes a pixel.
        return !FT_Select_Size(colored, 0) && !FT_Load_Char(colored, character, FT_LOAD_COLOR) &&
               colored->glyph->bitmap.pixel_mode == FT_PIXEL_MODE_BGRA;
    }
};

Typeface& Typeface::Get() {
    return PerRun<Typeface>();
}

Typeface::Typeface() : state_(std::make_unique<State>()) {
    if (!FT_Init_FreeType(&state_->library)) FT_Stroker_New(state_->library, &state_->stroker);
    state_->plain = state_->Open("font", "dejavu/DejaVuSans.ttf");
    state_->bold = state_->Open("bold-font", "dejavu/DejaVuSans-Bold.ttf");
    state_->colored = state_->Open("sign-font", "noto/NotoColorEmoji.ttf");
}

Typeface::~Typeface() {
    // The shapes must go before the library that they belong to. Closing the library also closes
    // its faces.
    state_->letters.clear();
    FT_Stroker_Done(state_->stroker);
    FT_Done_FreeType(state_->library);
}

float Typeface::Advance(char32_t character, GlyphStyle style) {
    style.pixelSize = std::clamp(style.pixelSize, 1, kLargestSize);
    return state_->LetterOf(character, style).advance;
}

const GlyphImage& Typeface::Glyph(char32_t character, GlyphStyle style) {
    // Clamped before the key is made, so that sizes out of range share one entry.
    style.pixelSize = std::clamp(style.pixelSize, 1, kLargestSize);
    const uint64_t key = KeyOf(character, style);
    const auto [place, isNew] = state_->glyphs.try_emplace(key);
    GlyphImage& glyph = place->second;
    if (isNew) glyph = state_->Render(character, style);
    glyph.key = key;
    glyph.lastUse = state_->picture;
    return glyph;
}

void Typeface::MakeRoom() {
    const int last = state_->picture++;
    if (state_->glyphs.size() <= kMostGlyphsKept) return;
    std::erase_if(state_->glyphs, [&](const auto& entry) { return entry.second.lastUse != last; });
    // Glyphs hold copies of their pixels and do not need the shapes, which are loaded again on
    // demand.
    state_->letters.clear();
}

// The colour font also has digits, arrows and plain shapes, which are better off as letters.
bool Typeface::IsColored(char32_t character) const {
    const bool isPlain = character < 0x2300 || (character >= 0x2500 && character < 0x2600);
    return !isPlain && state_->colored && FT_Get_Char_Index(state_->colored, character);
}

// Signs are kept for good, so MakeRoom leaves these references valid.
const Stamp& Typeface::Sign(char32_t character) {
    if (const auto found = state_->signs.find(character); found != state_->signs.end()) return found->second;
    Stamp::Level picture = IsColored(character) && state_->LoadColored(character)
                               ? Cropped(state_->colored->glyph->bitmap)
                               : Outlined(state_->Render(character, {kLetterSignSize, true}),
                                          state_->Render(character, {kLetterSignSize, true, true}));
    return state_->signs.emplace(character, std::move(picture)).first->second;
}

}  // namespace gh
