#include "ui/MultilingualBMFont.h"

#include <algorithm>
#include <utility>

#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "ui/LanguageCode.h"

namespace gh {
namespace {

constexpr std::pair<char32_t, char32_t> kRangesWithoutGlyphs[] = {
    {0x0000, 0x0009},  {0x000B, 0x001F}, {0x007F, 0x009F},  // Control codes but the line feed.
    {0x200B, 0x200F},  {0x2028, 0x202E}, {0x2060, 0x206F},  // Marks that join or turn a text.
    {0x2600, 0x27BF},  {0x2B00, 0x2BFF},                    // Pictographs.
    {0xE000, 0xF8FF},                                       // For private use.
    {0xFE00, 0xFE0F},  {0xFEFF, 0xFEFF},                    // Variation selectors, the byte-order mark.
    {0xFFF0, 0x10FFFF}  // The sign for a broken text, and all beyond the first plane, as emoji are.
};

}  // namespace

std::string MultilingualBMFont::Font(std::string_view language) {
    const bool supported = LanguageCode::SupportedLanguage::IsSupportLanCode(language);
    return "Fonts/Bitmap_" + (supported ? Strings::ToUpper(language) : LanguageCode::GetDefaultLanCode());
}

std::string MultilingualBMFont::Material(std::string_view language) {
    return Font(language) + "_Material";
}

bool MultilingualBMFont::CanShow(std::string_view text) {
    while (!text.empty()) {
        const char32_t character = Utf::Take(text);
        const auto holds = [&](const auto& range) { return character >= range.first && character <= range.second; };
        if (std::ranges::any_of(kRangesWithoutGlyphs, holds)) return false;
    }
    return true;
}

}  // namespace gh
