#pragma once

#include <string>
#include <string_view>
#include <vector>

// What std::string lacks. White space and letter case are those of ASCII.
namespace gh::Strings {

constexpr std::string_view kWhiteSpace = " \t\n\v\f\r";

std::string_view Trim(std::string_view text [[clang::lifetimebound]], std::string_view characters = kWhiteSpace);
std::string_view TrimStart(std::string_view text [[clang::lifetimebound]], std::string_view characters = kWhiteSpace);
std::string_view TrimEnd(std::string_view text [[clang::lifetimebound]], std::string_view characters = kWhiteSpace);

// A text with n separators has n + 1 pieces, empty ones included.
std::vector<std::string> Split(std::string_view text, char separator);
std::vector<std::string> Split(std::string_view text, std::string_view separator);
// The pieces between any of the characters, without the empty ones.
std::vector<std::string> Words(std::string_view text, std::string_view characters = kWhiteSpace);
// Lines end with LF, CR or CR LF; the end of the last one starts no further line.
std::vector<std::string> Lines(std::string_view text);
// The same without copies, for long texts.
std::vector<std::string_view> SplitInPlace(std::string_view text [[clang::lifetimebound]], char separator);
std::vector<std::string_view> LinesInPlace(std::string_view text [[clang::lifetimebound]]);

template <class Texts>
std::string Join(const Texts& texts, std::string_view separator) {
    std::string joined;
    std::string_view gap;
    for (const auto& text : texts) {
        joined.append(gap).append(text);
        gap = separator;
    }
    return joined;
}

bool Contains(std::string_view text, std::string_view part);
// Replaces every occurrence; what was put in is not searched again.
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoreCase(std::string_view a, std::string_view b);

}  // namespace gh::Strings
