#pragma once

#include <string>
#include <string_view>

// Texts are kept as UTF-8, but the servers and the screens count lengths and limits in UTF-16 units.
// A broken sequence or half a surrogate pair always reads as one U+FFFD.
namespace gh::Utf {

constexpr char32_t kReplacement = 0xFFFD;

// Takes the first code point off a text that is not empty.
char32_t Take(std::string_view& text);
void Append(std::string& text, char32_t codePoint);

bool IsValid(std::string_view text);
std::string Repair(std::string_view text);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);

// In UTF-16 units. A character that a cut would halve is left out; a range past the end is shortened.
size_t Length(std::string_view text);
std::string Substring(std::string_view text, size_t start, size_t count = std::string_view::npos);
std::string Left(std::string_view text, size_t count);

}  // namespace gh::Utf
