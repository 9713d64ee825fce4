/*
 * Converts between UTF-8 and UTF-16 and measures and cuts UTF-8 texts in UTF-16 units. Nearly
 * everything is built on two steps: Take decodes one code point off the front of a view, and
 * Append encodes one onto a string. Both put U+FFFD in place of what is not valid, so their
 * callers need no error handling of their own. IsValid uses the strict decoder beneath Take, which
 * tells a broken sequence from a U+FFFD that was really in the text.
 */
#include "engine/text/Utf.h"

#include <cstdint>
#include <cstring>
#include <optional>

namespace gh::Utf {
namespace {

// Each half of the surrogates spans 0x400 units from these starts, so clearing the low ten bits is
// enough to recognise it.
constexpr char32_t kFirstHighSurrogate = 0xD800;
constexpr char32_t kFirstLowSurrogate = 0xDC00;
constexpr char32_t kFirstPaired = 0x10000;

bool IsHighSurrogate(char32_t unit) {
    return (unit & ~0x3FFu) == kFirstHighSurrogate;
}
bool IsLowSurrogate(char32_t unit) {
    return (unit & ~0x3FFu) == kFirstLowSurrogate;
}
size_t UnitsOf(char32_t codePoint) {
    return codePoint < kFirstPaired ? 1 : 2;
}

uint8_t TakeByte(std::string_view& text) {
    const uint8_t byte = text.front();
    text.remove_prefix(1);
    return byte;
}

// Of a broken sequence it takes the bytes that could still have begun a good one.
std::optional<char32_t> TakeIfWellFormed(std::string_view& text) {
    const uint8_t lead = TakeByte(text);
    if (lead < 0x80) return lead;
    // 80 to BF only continue a sequence, C0 and C1 could only begin overlong forms, and from F5 on
    // the result would lie above U+10FFFF.
    if (lead < 0xC2 || lead > 0xF4) return {};

    int following = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // The mask keeps the payload of the lead byte: five, four or three bits for one, two or three
    // following bytes. E2 82 AC starts with 2, then becomes 0x82 and 0x20AC.
    char32_t codePoint = lead & (0x3F >> following);
    // The range of the second byte rules out overlong forms, surrogates and what lies above U+10FFFF.
    uint8_t lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    uint8_t highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    for (; following > 0; --following, lowest = 0x80, highest = 0xBF) {
        // The byte that does not fit stays in the text and begins the next sequence: E2 82 41
        // reads as one U+FFFD and then "A".
        if (text.empty() || uint8_t(text.front()) < lowest || uint8_t(text.front()) > highest) return {};
        codePoint = codePoint << 6 | (TakeByte(text) & 0x3F);
    }
    return codePoint;
}

}  // namespace

char32_t Take(std::string_view& text) {
    return TakeIfWellFormed(text).value_or(kReplacement);
}

void Append(std::string& text, char32_t codePoint) {
    if (codePoint > 0x10FFFF || IsHighSurrogate(codePoint) || IsLowSurrogate(codePoint)) codePoint = kReplacement;
    constexpr uint8_t kLeadMarks[] = {0x00, 0xC0, 0xE0, 0xF0};
    int following = codePoint < 0x80 ? 0 : codePoint < 0x800 ? 1 : codePoint < kFirstPaired ? 2 : 3;
    text += char(kLeadMarks[following] | codePoint >> 6 * following);
    while (following-- > 0) text += char(0x80 | (codePoint >> 6 * following & 0x3F));
}

bool IsValid(std::string_view text) {
    while (!text.empty()) {
        uint64_t next = 0;  // Most texts are plain, so eight bytes are looked at together.
        if (text.size() >= sizeof next) std::memcpy(&next, text.data(), sizeof next);
        // The mask tests the top bit of all eight bytes. The size must be checked again, because
        // for a shorter rest next is still 0 and would pass as plain.
        if (text.size() >= sizeof next && (next & 0x8080808080808080) == 0)
            text.remove_prefix(sizeof next);
        else if (uint8_t(text.front()) < 0x80)
            text.remove_prefix(1);
        else if (!TakeIfWellFormed(text))
            return false;
    }
    return true;
}

std::string Repair(std::string_view text) {
    if (IsValid(text)) return std::string(text);
    std::string repaired;
    while (!text.empty()) Append(repaired, Take(text));
    return repaired;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t codePoint = Take(text);
        if (codePoint < kFirstPaired) {
            units += char16_t(codePoint);
        } else {
            // U+1F600 less 0x10000 is 0xF600, which gives D83D and DE00. The low half needs no
            // subtraction, since 0x10000 has no bits among the lowest ten.
            units += char16_t(kFirstHighSurrogate + ((codePoint - kFirstPaired) >> 10));
            units += char16_t(kFirstLowSurrogate + (codePoint & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t codePoint = units[i];
        // A half without its partner falls through to Append, which writes U+FFFD for it.
        if (IsHighSurrogate(codePoint) && i + 1 < units.size() && IsLowSurrogate(units[i + 1])) {
            codePoint = kFirstPaired + ((codePoint & 0x3FF) << 10 | (units[++i] & 0x3FF));
        }
        Append(text, codePoint);
    }
    return text;
}

size_t Length(std::string_view text) {
    size_t length = 0;
    while (!text.empty()) length += UnitsOf(Take(text));
    return length;
}

std::string Substring(std::string_view text, size_t start, size_t count) {
    std::string part;
    for (size_t position = 0; !text.empty();) {
        const char32_t codePoint = Take(text);
        // Judged by where the character begins, so one that straddles the start is skipped whole.
        const bool begun = position >= start;
        position += UnitsOf(codePoint);
        if (!begun) continue;
        // The position is already behind the character, so a pair that crosses the end is left
        // out. Subtracting start, rather than adding it to count, keeps a count of npos from
        // overflowing.
        if (position - start > count) break;
        Append(part, codePoint);
    }
    return part;
}

std::string Left(std::string_view text, size_t count) {
    return Substring(text, 0, count);
}

}  // namespace gh::Utf
