#include "engine/display/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/io/Settings.h"

namespace gh {
namespace {

constexpr std::string_view kDefaultFontFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
constexpr int kLargestSize = 400;
constexpr size_t kMostGlyphsKept = 8000;

GlyphImage Box(char32_t character, int size) {
    GlyphImage box{size / 2, size * 2 / 3, 0, size * 2 / 3, size * 0.6f};
    box.coverage.assign(box.width * box.height, character == U' ' ? 0 : 128);
    return box;
}

}  // namespace

struct Typeface::State {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    std::unordered_map<uint64_t, GlyphImage> glyphs;

    GlyphImage Render(char32_t character, int size) const {
        if (!face || FT_Set_Pixel_Sizes(face, 0, size) ||
            FT_Load_Char(face, character, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) {
            return Box(character, size);
        }
        const FT_GlyphSlot slot = face->glyph;
        GlyphImage glyph{static_cast<int>(slot->bitmap.width), static_cast<int>(slot->bitmap.rows), slot->bitmap_left,
                         slot->bitmap_top, static_cast<float>(slot->linearHoriAdvance) / 65536};
        for (int y = 0; y < glyph.height; ++y) {
            const uint8_t* row = slot->bitmap.buffer + y * slot->bitmap.pitch;
            glyph.coverage.insert(glyph.coverage.end(), row, row + glyph.width);
        }
        return glyph;
    }
};

Typeface& Typeface::Get() {
    return PerRun<Typeface>();
}

Typeface::Typeface() : state_(std::make_unique<State>()) {
    const std::string file = Settings::Get("font", kDefaultFontFile);
    if (FT_Init_FreeType(&state_->library) || FT_New_Face(state_->library, file.c_str(), 0, &state_->face)) {
        Log::Warning("the font " + file + " cannot be read; name another with --font FILE");
    }
}

Typeface::~Typeface() {
    FT_Done_FreeType(state_->library);
}

const GlyphImage& Typeface::Glyph(char32_t character, int pixelSize) {
    const int size = std::clamp(pixelSize, 1, kLargestSize);
    const uint64_t key = uint64_t{character} << 32 | static_cast<uint32_t>(size);
    auto& glyphs = state_->glyphs;
    if (const auto found = glyphs.find(key); found != glyphs.end()) return found->second;
    if (glyphs.size() == kMostGlyphsKept) glyphs.clear();
    return glyphs[key] = state_->Render(character, size);
}

}  // namespace gh
