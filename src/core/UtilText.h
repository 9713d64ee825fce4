#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/text/Format.h"

namespace gh::Util {

// The text forms of the values, joined.
template <class... Values>
std::string GetStringByBuilder(const Values&... values) {
    std::string text;
    ((text += FormatValue(values)), ...);
    return text;
}

// --- The measures in which the limits of inputs are given
int32_t GetByteCountByLanguageCode(std::string_view text);  // UTF-16 units, with Korean, Japanese and Chinese double
int32_t GetUTF8StringLength(std::string_view text);
int32_t GetUnicodeStringLength(std::string_view text);  // UTF-16 bytes
// Cut to so many UTF-16 bytes, never inside a character.
std::string GetStringWithinUnicodeLength(std::string_view text, int32_t length);

// --- Filters for what players type
// Brackets and braces, which mislead the reader of replies.
bool IsJsonErrorChar(std::string_view text);
std::string ReplaceJsonErrorChar(std::string_view text);
// Anything that a name may not hold: blanks, punctuation, symbols, loose Hangul jamo, emoji.
bool IsContainSpecialChar(std::string_view text);

// --- Searching
// The first run of digits; empty when there is none.
std::string TrimNonNumberCharacter(std::string_view text);
// The position of the repeatCount-th occurrence from the end, or of the first if there are fewer; -1 without any.
int32_t LastIndexOf(std::string_view str, char charToSearch, int32_t repeatCount);

// --- Base64 of a text's bytes. Decoding raises FormatError for broken Base64.
enum class TextEncoding { UTF8, UTF16LittleEndian };
std::string Base64Encode(std::string_view text, TextEncoding encoding = TextEncoding::UTF8);
std::string Base64Decode(std::string_view base64, TextEncoding encoding = TextEncoding::UTF8);

}  // namespace gh::Util
