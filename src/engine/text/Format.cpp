/*
 * Turns values into text by form strings and puts commas into numbers in finished text. FormatList
 * copies the plain text and hands what stands in braces to AppendItem, and FormatValue chooses an
 * InForm by the argument's type. For numbers, pictures and the letters F, N and D become a Layout
 * that LayOut fills with digits, while X and an empty form are written directly. A broken format
 * ends in a FormatError. GroupDigits works apart from this and judges digits by the text around
 * them.
 */
#include "engine/text/Format.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <optional>

#include "engine/base/Error.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

constexpr size_t kNotFound = std::string_view::npos;
constexpr int kMostDecimals = 99;

// How a number is laid out in decimal digits.
struct Layout {
    int leastWholeDigits = 1;
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool grouped = false;
    std::string_view prefix, suffix;
};

// A letter with an optional count of digits, such as "N0".
struct LetterForm {
    char letter;
    std::optional<int> count;
};

[[noreturn]] void ThrowBroken(std::string_view format) {
    throw FormatError("broken format \"" + std::string(format) + '"');
}

template <class... Arguments>
std::string ToChars(Arguments... arguments) {
    // Room for the longest fixed double: 309 whole digits, a point, 99 decimals and a sign make
    // 410, one less than this size.
    char buffer[std::numeric_limits<double>::max_exponent10 + kMostDecimals + 4];
    return {buffer, std::to_chars(buffer, std::end(buffer), arguments...).ptr};
}

void PadWithZeros(std::string& digits, size_t length) {
    if (digits.size() < length) digits.insert(0, length - digits.size(), '0');
}

std::optional<LetterForm> ReadLetterForm(std::string_view form) {
    // Clearing this bit makes an ASCII letter upper case. The form must not be empty, which InForm
    // sees to.
    const char letter = char(form.front() & ~0x20);
    if (letter < 'A' || letter > 'Z' || form.size() > 3) return {};
    if (form.size() == 1) return LetterForm{letter};
    const auto count = TryParseNumber<uint16_t>(form.substr(1));
    return count ? std::optional(LetterForm{letter, *count}) : std::nullopt;
}

Layout ReadPicture(std::string_view form) {
    // For "$#,0.00" the prefix is "$" and the picture "#,0.00". The picture ends at its last 0 or
    // #, so the point in "0." falls to the suffix.
    const size_t start = form.find_first_of("0#."), last = form.find_last_of("0#");
    if (last == kNotFound) ThrowBroken(form);
    const auto picture = form.substr(start, last + 1 - start);
    const auto whole = picture.substr(0, picture.find('.'));
    // Without a point, whole is the entire picture; the min keeps substr from starting past its
    // end and throwing.
    const auto decimals = picture.substr(std::min(whole.size() + 1, picture.size()));
    if (picture.find_first_not_of("0#.,") != kNotFound || decimals.size() > kMostDecimals) ThrowBroken(form);
    // "#,##0.0#" gives at least 1 whole digit, 1 to 2 decimals and grouping.
    return {.leastWholeDigits = int(std::ranges::count(whole, '0')),
            .leastDecimals = int(Strings::TrimEnd(decimals, "#").size()),
            .mostDecimals = int(decimals.size()),
            .grouped = Strings::Contains(whole, ","),
            .prefix = form.substr(0, start),
            .suffix = form.substr(last + 1)};
}

std::string Grouped(std::string_view digits) {
    std::string grouped;
    for (size_t left = digits.size(); const char digit : digits) {
        // left counts the digits still to be written, this one included: in "12345" the comma
        // comes before the "3". The second test prevents a comma in front of "123".
        if (left % 3 == 0 && left < digits.size()) grouped += ',';
        grouped += digit;
        --left;
    }
    return grouped;
}

// Digits that are no part of a word, a date, a fraction, a colour or an address, nor an error's number, as in "It has
// ended. (5330)". A sign or the "x" of an amount may stand in front.
bool IsNumber(std::string_view before, std::string_view digits, std::string_view after) {
    constexpr std::string_view kSigns = "+-xX", kJoining = "#_.,";
    // One sign is set aside and the character before it decides: "x1000" at the start of a text
    // counts as a number, but in "box200" the "o" joins the digits to a word.
    if (!before.empty() && kSigns.find(before.back()) != kNotFound) before.remove_suffix(1);
    const char last = before.empty() ? ' ' : before.back();
    const bool isJoined = std::isalnum(static_cast<unsigned char>(last)) || kJoining.find(last) != kNotFound;
    // Catches the year in "2024-05-01" and "2024.05.01"; the later parts are joined to what
    // precedes them.
    const bool isYear = after.starts_with('-') || (after.size() > 3 && after[0] == '.' && after[3] == '.');
    // Looks at the current word. Without a blank before it, npos + 1 wraps to 0 and the whole text
    // is searched.
    const bool isInAddress = before.substr(before.find_last_of(" \n") + 1).find("://") != kNotFound;
    const bool isErrorNumber = before.ends_with(". (") && after.starts_with(')');
    return !isJoined && !digits.starts_with('0') && !isYear && !isInAddress && !isErrorNumber;
}

template <std::integral Integer>
std::string MagnitudeDigits(Integer value, int decimals) {
    // Subtracting as unsigned also works for the lowest int64_t, whose negation would not fit. The
    // point is written even without decimals, because LayOut splits there.
    return ToChars(value < 0 ? 0 - uint64_t(value) : uint64_t(value)) + '.' + std::string(decimals, '0');
}

std::string MagnitudeDigits(double value, int decimals) {
    value = std::abs(value);
    // to_chars takes an exact half to the even neighbour; the smallest step up makes it go away from zero.
    const bool isExactHalf = std::fmod(std::ldexp(value, decimals + 1), 2) == 1;
    // A half at this decimal is an odd multiple of 1 / 2^(decimals + 1). With 2 decimals 0.125 * 8
    // is 1, so it is stepped up and becomes "0.13" instead of "0.12".
    if (isExactHalf) value = std::nextafter(value, HUGE_VAL);
    return ToChars(value, std::chars_format::fixed, decimals) + (decimals == 0 ? "." : "");
}

template <class Number>
std::string LayOut(Number value, const Layout& layout) {
    const std::string digits = MagnitudeDigits(value, layout.mostDecimals);
    const size_t point = digits.find('.');
    std::string whole(Strings::TrimStart(std::string_view(digits).substr(0, point), "0"));
    std::string decimals(Strings::TrimEnd(std::string_view(digits).substr(point + 1), "0"));
    // The sign depends on the rounded digits, so -0.004 with two decimals gives "0.00".
    const bool showsSign = value < 0 && !(whole.empty() && decimals.empty());

    // Padding comes before grouping, so the added zeros are grouped too: 12 in "0,000" gives
    // "0,012".
    PadWithZeros(whole, layout.leastWholeDigits);
    if (layout.grouped) whole = Grouped(whole);
    decimals.resize(std::max<size_t>(decimals.size(), layout.leastDecimals), '0');

    std::string text = showsSign ? "-" : "";
    return text.append(layout.prefix)
        .append(whole)
        .append(decimals.empty() ? "" : ".")
        .append(decimals)
        .append(layout.suffix);
}

template <class Number>
std::string Plain(Number value) {
    if constexpr (std::integral<Number>) {
        return ToChars(value);
    } else {
        if (std::isnan(value)) return "NaN";
        if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
        // Takes in negative zero, which to_chars would write as "-0".
        if (value == 0) return "0";
        // The upper case is for the exponent, as in "1E+20".
        return Strings::ToUpper(ToChars(value, std::chars_format::general, std::same_as<Number, float> ? 7 : 15));
    }
}

template <class Number>
std::string InForm(Number value, std::string_view form) {
    // NaN and the infinities have no digits to lay out, so they ignore the form.
    if (form.empty() || !std::isfinite(value)) return Plain(value);
    const auto standard = ReadLetterForm(form);
    if (!standard) return LayOut(value, ReadPicture(form));

    if (standard->letter == 'F' || standard->letter == 'N') {
        // A letter form has at most three characters, so the count cannot exceed 99, the decimals
        // that the buffer in ToChars allows for.
        const int decimals = standard->count.value_or(2);
        return LayOut(value, {.leastDecimals = decimals, .mostDecimals = decimals, .grouped = standard->letter == 'N'});
    }
    if constexpr (std::integral<Number>) {
        const int leastDigits = std::max(standard->count.value_or(1), 1);
        if (standard->letter == 'D') return LayOut(value, {.leastWholeDigits = leastDigits});
        if (standard->letter == 'X') {
            // The unsigned type of the same width keeps the bits of a negative number: -1 as a
            // 32-bit integer gives eight "f". The case of the form's letter decides that of the
            // digits.
            auto digits = ToChars(std::make_unsigned_t<Number>(value), 16);
            PadWithZeros(digits, leastDigits);
            return form.front() == 'X' ? Strings::ToUpper(digits) : digits;
        }
    }
    // Unknown letters end here, and so do D and X for a floating-point value.
    ThrowBroken(form);
}

std::string InForm(std::string_view text, std::string_view) {
    return std::string(text);
}

std::string InForm(char character, std::string_view) {
    return {character};
}

// The item is what stands between the braces. Answers false when it is broken.
bool AppendItem(std::string& text, std::string_view item, std::span<const FormatArg> arguments) {
    // The colon is found first, so a comma in the form, as in "0:#,0", is not taken for a width.
    const size_t colon = item.find(':');
    const auto head = item.substr(0, colon);
    const size_t comma = head.find(',');
    const auto index = TryParseNumber<uint16_t>(head.substr(0, comma));
    const auto width = comma == kNotFound ? int16_t(0) : TryParseNumber<int16_t>(head.substr(comma + 1));
    if (!index || !width || *index >= arguments.size()) return false;

    const auto value = FormatValue(arguments[*index], colon == kNotFound ? "" : item.substr(colon + 1));
    // Computed in signed int, so a value longer than its width gives 0 and is not cut. For 42,
    // "{0,5}" puts three blanks in front and "{0,-5}" puts them behind.
    const size_t padding = *width == 0 ? 0 : std::max(std::abs(*width) - int(Utf::Length(value)), 0);
    text.append(*width > 0 ? padding : 0, ' ').append(value).append(*width < 0 ? padding : 0, ' ');
    return true;
}

}  // namespace

std::string FormatValue(const FormatArg& argument, std::string_view form) {
    return std::visit([form](auto value) { return InForm(value, form); }, argument.value);
}

std::string FormatList(std::string_view format, std::span<const FormatArg> arguments) {
    std::string text;
    for (size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (c != '{' && c != '}') {
            text += c;
        } else if (format.substr(i + 1).starts_with(c)) {
            // A doubled brace gives one brace, and the increment skips its twin.
            text += format[++i];
        } else {
            const size_t close = format.find('}', i);
            // A single "}" is broken wherever it stands outside an item.
            if (c == '}' || close == kNotFound || !AppendItem(text, format.substr(i + 1, close - i - 1), arguments)) {
                ThrowBroken(format);
            }
            i = close;
        }
    }
    return text;
}

std::string GroupDigits(std::string_view text) {
    constexpr std::string_view kDigits = "0123456789";
    std::string grouped;
    for (size_t end = 0; end < text.size();) {
        // At the end of the text npos becomes its size, so the remainder is copied and the loop
        // ends.
        const size_t start = std::min(text.find_first_of(kDigits, end), text.size());
        grouped += text.substr(end, start - end);
        end = std::min(text.find_first_not_of(kDigits, start), text.size());
        const auto digits = text.substr(start, end - start);
        // IsNumber gets the original text on both sides, not the grouped one, so commas added
        // earlier do not affect its judgement.
        grouped += IsNumber(text.substr(0, start), digits, text.substr(end)) ? Grouped(digits) : std::string(digits);
    }
    return grouped;
}

}  // namespace gh
