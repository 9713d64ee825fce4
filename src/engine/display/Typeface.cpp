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
constexpr size_t kMostGlyphsKept = 8000;
constexpr int kSubpixels = 64;  // The font library's unit of length.

GlyphImage Box(char32_t character, int size) {
    GlyphImage box{size / 2, size * 2 / 3, 0, size * 2 / 3, size * 0.6f};
    box.coverage.assign(box.width * box.height, character == U' ' ? 0 : 128);
    return box;
}

GlyphImage CopyOf(const FT_BitmapGlyphRec& drawn, float advance) {
    const FT_Bitmap& bitmap = drawn.bitmap;
    GlyphImage glyph{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), drawn.left, drawn.top, advance};
    for (int y = 0; y < glyph.height; ++y) {
        const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
        glyph.coverage.insert(glyph.coverage.end(), row, row + glyph.width);
    }
    return glyph;
}

// The colour font has blue first, and room around its signs.
Stamp::Level Cropped(const FT_Bitmap& bitmap) {
    const auto pixel = [&](int x, int y) { return bitmap.buffer + y * bitmap.pitch + x * 4; };
    int left = bitmap.width, top = bitmap.rows, right = 0, bottom = 0;
    for (int y = 0; y < static_cast<int>(bitmap.rows); ++y) {
        for (int x = 0; x < static_cast<int>(bitmap.width); ++x) {
            if (pixel(x, y)[3] == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    }
    Stamp::Level sign(std::max(right - left, 1), std::max(bottom - top, 1));
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            const uint8_t* bgra = pixel(x, y);
            sign.At(x - left, y - top) = {std::bit_cast<uint32_t>(std::array{bgra[2], bgra[1], bgra[0], bgra[3]})};
        }
    }
    return sign;
}

Stamp::Level Outlined(const GlyphImage& letter, const GlyphImage& outline) {
    Stamp::Level sign(std::max(outline.width, 1), std::max(outline.height, 1));
    const auto paint = [&](const GlyphImage& glyph, Color color) {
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
    int picture = 0;
    std::unordered_map<char32_t, Stamp> signs;

    FT_Face Open(const std::string& setting, const std::string& usualFile) const {
        const std::string file = Settings::Get(setting, "/usr/share/fonts/truetype/" + usualFile);
        FT_Face face = nullptr;
        if (!library || FT_New_Face(library, file.c_str(), 0, &face)) {
            Log::Warning("the font " + file + " cannot be read; name another with --" + setting + " FILE");
        }
        return face;
    }

    GlyphImage Render(char32_t character, GlyphStyle style) const {
        const FT_Face face = style.bold && bold && FT_Get_Char_Index(bold, character) ? bold : plain;
        FT_Glyph shape = nullptr;
        if (!face || FT_Set_Pixel_Sizes(face, 0, style.pixelSize) ||
            FT_Load_Char(face, character, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
            FT_Get_Glyph(face->glyph, &shape)) {
            return Box(character, style.pixelSize);
        }
        if (style.outline) {
            const int width = std::max(style.pixelSize * kSubpixels / 14, kSubpixels * 5 / 4);
            FT_Stroker_Set(stroker, width, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
            FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        }
        FT_Vector pen{style.phase * kSubpixels / GlyphStyle::kPhases, 0};
        const GlyphImage glyph = FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_LIGHT, &pen, true)
                                     ? Box(character, style.pixelSize)
                                     : CopyOf(*reinterpret_cast<FT_BitmapGlyph>(shape),
                                              static_cast<float>(face->glyph->linearHoriAdvance) / 65536);
        FT_Done_Glyph(shape);
        return glyph;
    }

    bool LoadColored(char32_t character) const {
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
    FT_Stroker_Done(state_->stroker);
    FT_Done_FreeType(state_->library);
}

const GlyphImage& Typeface::Glyph(char32_t character, GlyphStyle style) {
    style.pixelSize = std::clamp(style.pixelSize, 1, kLargestSize);
    const uint64_t key =
        uint64_t{character} << 32 | style.pixelSize << 8 | style.phase << 2 | style.bold << 1 | style.outline;
    auto& glyphs = state_->glyphs;
    const auto [place, isNew] = glyphs.try_emplace(key);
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
}

// The colour font also has digits, arrows and plain shapes, which are better off as letters.
bool Typeface::IsColored(char32_t character) const {
    const bool isPlain = character < 0x2300 || (character >= 0x2500 && character < 0x2600);
    return !isPlain && state_->colored && FT_Get_Char_Index(state_->colored, character);
}

const Stamp& Typeface::Sign(char32_t character) {
    if (const auto found = state_->signs.find(character); found != state_->signs.end()) return found->second;
    Stamp::Level picture = IsColored(character) && state_->LoadColored(character)
                               ? Cropped(state_->colored->glyph->bitmap)
                               : Outlined(state_->Render(character, {kLetterSignSize, true}),
                                          state_->Render(character, {kLetterSignSize, true, true}));
    return state_->signs.emplace(character, std::move(picture)).first->second;
}

}  // namespace gh
