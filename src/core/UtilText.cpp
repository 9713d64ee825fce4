/*
 * Measures, cuts, filters and searches UTF-8 text and converts it to and from Base64. The
 * wide-character measure and the special-character test compare UTF-16 units with range tables,
 * while the bracket filter, the digit search and LastIndexOf work on single bytes. Lengths
 * therefore come in different units, and a result of one measure is no valid limit for another.
 */
#include "core/UtilText.h"

#include <algorithm>
#include <span>

#include "engine/codes/Base64.h"
#include "engine/text/Utf.h"

namespace gh::Util {
namespace {

// Both ends belong to the range.
struct UnitRange {
    char16_t first, last;
};

constexpr UnitRange kWideCharacters[] = {
    {0x1100, 0x11F9}, {0x3131, 0x318E},  // Hangul jamo
    {0x2E80, 0x2FD5},                    // radicals
    {0x3041, 0x30FE}, {0x31F0, 0x31FF},  // kana
    {0x3400, 0x9FCC},                    // ideographs
    {0xAC00, 0xD7A3},                    // Hangul syllables
};

// Digits, Latin letters, Hangul syllables, kana and the common ideographs fall into the gaps. A
// character beyond 0xFFFF arrives as two surrogates, which the range from 0xD7B0 catches, so emoji
// are refused, and so are the rarer ideographs up there.
constexpr UnitRange kSpecialCharacters[] = {
    {0x0000, 0x002F}, {0x003A, 0x0040}, {0x005B, 0x0060}, {0x007B, 0x00BF},  // controls and Latin symbols
    {0x1100, 0x11F9}, {0x3131, 0x318E},                                      // Hangul jamo
    {0x2000, 0x303F}, {0x3200, 0x33FF}, {0xA4F8, 0xABFF},                    // symbols and rare scripts
    {0xD7B0, 0xF8FF}, {0xFB00, 0xFB06},                                      // surrogates, private use, ligatures
    {0xFEFF, 0xFF0F}, {0xFF1A, 0xFF20}, {0xFF3B, 0xFF40}, {0xFF5B, 0xFF65}, {0xFFE2, 0xFFFF},  // full-width symbols
};

constexpr std::string_view kJsonBrackets = "[]{}";

int32_t CountUnitsIn(std::string_view text, std::span<const UnitRange> ranges) {
    return static_cast<int32_t>(std::ranges::count_if(Utf::ToUtf16(text), [ranges](char16_t unit) {
        return std::ranges::any_of(ranges,
                                   [unit](UnitRange range) { return unit >= range.first && unit <= range.last; });
    }));
}

}  // namespace

int32_t GetByteCountByLanguageCode(std::string_view text) {
    // Wide units are counted a second time: a Latin letter and a Hangul syllable are two units,
    // one of them wide, which makes 3.
    return static_cast<int32_t>(Utf::Length(text)) + CountUnitsIn(text, kWideCharacters);
}

int32_t GetUTF8StringLength(std::string_view text) {
    return static_cast<int32_t>(text.size());
}

int32_t GetUnicodeStringLength(std::string_view text) {
    return static_cast<int32_t>(2 * Utf::Length(text));
}

std::string GetStringWithinUnicodeLength(std::string_view text, int32_t length) {
    // An odd limit loses its last byte, so 5 keeps at most two units. A negative one is raised to
    // 0 and gives an empty text.
    return Utf::Left(text, std::max(length / 2, 0));
}

bool IsJsonErrorChar(std::string_view text) {
    return text.find_first_of(kJsonBrackets) != std::string_view::npos;
}

std::string ReplaceJsonErrorChar(std::string_view text) {
    std::string result = Utf::Repair(text);
    // Erasing single bytes cannot split a character, since UTF-8 uses no ASCII bytes inside longer
    // sequences.
    std::erase_if(result, [](char c) { return IsJsonErrorChar({&c, 1}); });
    return result;
}

bool IsContainSpecialChar(std::string_view text) {
    return CountUnitsIn(text, kSpecialCharacters) > 0;
}

std::string TrimNonNumberCharacter(std::string_view text) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto first = std::ranges::find_if(text, isDigit);
    // Without a digit both searches stop at the end, which makes the empty result.
    return {first, std::find_if_not(first, text.end(), isDigit)};
}

int32_t LastIndexOf(std::string_view str, char charToSearch, int32_t repeatCount) {
    int32_t found = -1;
    // The index is signed so that the loop can end below 0. In "a.b.c" the second dot from the end
    // is at 1; a repeatCount of 0 or less gives -1.
    for (auto i = static_cast<int32_t>(str.size()) - 1; i >= 0 && repeatCount > 0; --i) {
        if (str[i] != charToSearch) continue;
        found = i;
        --repeatCount;
    }
    return found;
}

std::string Base64Encode(std::string_view text, TextEncoding encoding) {
    if (encoding == TextEncoding::UTF8) return Base64::Encode(AsBytes(text));
    Bytes bytes;
    for (const char16_t unit : Utf::ToUtf16(text)) {
        // Low byte first: the unit 0xAC00 is stored as 0x00, 0xAC.
        bytes.push_back(unit & 0xFF);
        bytes.push_back(unit >> 8);
    }
    return Base64::Encode(bytes);
}

std::string Base64Decode(std::string_view base64, TextEncoding encoding) {
    const Bytes bytes = Base64::Decode(base64);
    if (encoding == TextEncoding::UTF8) return ToText(bytes);
    std::u16string units;
    for (size_t i = 0; i < bytes.size(); i += 2) {
        // An odd byte left at the end has no partner and becomes the replacement character.
        units += static_cast<char16_t>(i + 1 < bytes.size() ? bytes[i] | bytes[i + 1] << 8 : Utf::kReplacement);
    }
    return Utf::FromUtf16(units);
}

}  // namespace gh::Util
