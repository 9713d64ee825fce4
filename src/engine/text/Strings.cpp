/*
 * Trims, splits, replaces and compares texts byte by byte. Searches run over a string_view that is
 * shortened from the front as pieces are found, so the caller's text is never changed. The
 * functions that return views, the trimming ones and those named InPlace, point into the caller's
 * characters, which must outlive the result; the others return copies. Letter case changes for A
 * to Z only, so the bytes of longer UTF-8 characters pass through untouched.
 */
#include "engine/text/Strings.h"

#include <algorithm>

namespace gh::Strings {
namespace {

constexpr size_t kNotFound = std::string_view::npos;

char Lower(char c) {
    return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
}
char Upper(char c) {
    return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
}

std::string Mapped(std::string_view text, char (*map)(char)) {
    std::string mapped(text);
    std::ranges::transform(mapped, mapped.begin(), map);
    return mapped;
}

}  // namespace

std::string_view Trim(std::string_view text, std::string_view characters) {
    return TrimEnd(TrimStart(text, characters), characters);
}

std::string_view TrimStart(std::string_view text, std::string_view characters) {
    // A text made up only of these characters finds nothing, and npos is cut down to the size;
    // substr would throw for a start past the end.
    return text.substr(std::min(text.find_first_not_of(characters), text.size()));
}

std::string_view TrimEnd(std::string_view text, std::string_view characters) {
    const size_t last = text.find_last_not_of(characters);
    return text.substr(0, last == kNotFound ? 0 : last + 1);
}

std::vector<std::string> Split(std::string_view text, char separator) {
    return Split(text, std::string_view(&separator, 1));
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // An empty separator would be found at 0 forever without shortening the text, so it is ruled
    // out first and the whole text becomes the one piece.
    for (size_t end; !separator.empty() && (end = text.find(separator)) != kNotFound;) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::vector<std::string> Words(std::string_view text, std::string_view characters) {
    std::vector<std::string> words;
    // TrimStart leaves a text that begins inside a word, so no word is empty and each round takes
    // at least one character off. For the last word find_first_of gives npos, and substr takes the
    // rest.
    while (!(text = TrimStart(text, characters)).empty()) {
        words.emplace_back(text.substr(0, text.find_first_of(characters)));
        text.remove_prefix(words.back().size());
    }
    return words;
}

std::vector<std::string> Lines(std::string_view text) {
    const auto lines = LinesInPlace(text);
    return {lines.begin(), lines.end()};
}

std::vector<std::string_view> SplitInPlace(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != kNotFound; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    pieces.push_back(text);
    return pieces;
}

std::vector<std::string_view> LinesInPlace(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        const auto end = std::ranges::find_if(text, [](char letter) { return letter == '\n' || letter == '\r'; });
        // Takes off just the line; its end is still in front and goes next. CR must be tried
        // before LF, so that CR LF counts as one end, while "a\n\nb" still gives "a", an empty
        // line and "b".
        text.remove_prefix(lines.emplace_back(text.begin(), end).size());
        if (text.starts_with('\r')) text.remove_prefix(1);
        if (text.starts_with('\n')) text.remove_prefix(1);
    }
    return lines;
}

bool Contains(std::string_view text, std::string_view part) {
    return text.find(part) != kNotFound;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
    std::string replaced;
    // Goes on behind each match and never looks at what was put in: "aaa" with "aa" replaced by
    // "b" becomes "ba". An empty search text would match forever, so it leaves the text as it is.
    for (size_t found; !from.empty() && (found = text.find(from)) != kNotFound;) {
        replaced.append(text.substr(0, found)).append(to);
        text.remove_prefix(found + from.size());
    }
    replaced.append(text);
    return replaced;
}

std::string ToLower(std::string_view text) {
    return Mapped(text, Lower);
}

std::string ToUpper(std::string_view text) {
    return Mapped(text, Upper);
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, Lower, Lower);
}

}  // namespace gh::Strings
