/*
 * Turns text into numbers and reports failure either by an exception or by an empty optional. Both
 * decimal forms go through Read, which trims, takes off the sign and hands the rest to the
 * ReadDigits for integers or for reals; hexadecimal goes straight to ReadWhole. Errors travel as
 * std::errc, with out of range kept apart from malformed so that ThrowOn can choose the exception.
 */
#include "engine/text/Parse.h"

#include <charconv>
#include <concepts>
#include <limits>
#include <string>

#include "engine/base/Error.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

// Succeeds only if the number reaches the end of the text: "12x" is invalid, although
// std::from_chars alone would accept the 12. An empty text is invalid too.
template <class Number, class... Base>
std::errc ReadWhole(std::string_view text, Number& value, Base... base) {
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value, base...);
    return result.ptr == end ? result.ec : std::errc::invalid_argument;
}

// The sign is already off, so every integer type is read as uint64_t first. A second sign, as in
// "+-5", fails because from_chars takes none for an unsigned number.
template <std::integral Integer>
std::errc ReadDigits(std::string_view digits, bool negative, Integer& value) {
    uint64_t magnitude = 0;
    if (const auto error = ReadWhole(digits, magnitude); error != std::errc()) return error;
    using Limits = std::numeric_limits<Integer>;
    // The subtraction wraps round to the size of the lowest value: 32768 for int16_t, so "-32768"
    // fits and "32768" does not. For unsigned types it gives 0, so "-0" passes and "-1" is out of
    // range.
    if (magnitude > (negative ? 0 - uint64_t(Limits::min()) : uint64_t(Limits::max()))) {
        return std::errc::result_out_of_range;
    }
    value = Integer(negative ? 0 - magnitude : magnitude);
    return {};
}

// A real that is too small for its type is 0; only one that is too large is an error.
bool IsTiny(std::string_view digits) {
    // Reads again in a type that may be wider, to see which way the number missed. If that fails
    // too, a minus decides: the leading sign is gone, so it belongs to the exponent.
    long double wide = 0;
    if (ReadWhole(digits, wide) == std::errc()) return wide < 1;
    return Strings::Contains(digits, "-");
}

template <std::floating_point Real>
std::errc ReadDigits(std::string_view digits, bool negative, Real& value) {
    // Keeps out "inf", "nan" and a second minus, which from_chars would take.
    if (digits.find_first_of("0123456789.") != 0) return std::errc::invalid_argument;
    const auto error = ReadWhole(digits, value);
    if (negative) value = -value;
    return error == std::errc::result_out_of_range && IsTiny(digits) ? std::errc() : error;
}

template <class Number>
std::errc Read(std::string_view text, Number& value) {
    text = Strings::Trim(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    return ReadDigits(text, negative, value);
}

void ThrowOn(std::errc error, std::string_view text) {
    if (error == std::errc()) return;
    const std::string quoted = '"' + std::string(text.substr(0, 40)) + '"';
    if (error == std::errc::result_out_of_range) throw OverflowError(quoted + " is too large or too small");
    throw FormatError(quoted + " is not a number");
}

}  // namespace

template <class Number>
Number ParseNumber(std::string_view text) {
    Number value = 0;
    ThrowOn(Read(text, value), text);
    return value;
}

template <class Number>
std::optional<Number> TryParseNumber(std::string_view text) {
    Number value = 0;
    return Read(text, value) == std::errc() ? std::optional(value) : std::nullopt;
}

uint32_t ParseHex(std::string_view digits) {
    uint32_t value = 0;
    ThrowOn(ReadWhole(digits, value, 16), digits);
    return value;
}

std::optional<uint32_t> TryParseHex(std::string_view digits) {
    uint32_t value = 0;
    return ReadWhole(digits, value, 16) == std::errc() ? std::optional(value) : std::nullopt;
}

// The templates are defined here and not in the header, so a number type can be used elsewhere
// only if it has its pair in this list.
template int16_t ParseNumber(std::string_view);
template std::optional<int16_t> TryParseNumber(std::string_view);
template uint16_t ParseNumber(std::string_view);
template std::optional<uint16_t> TryParseNumber(std::string_view);
template int32_t ParseNumber(std::string_view);
template std::optional<int32_t> TryParseNumber(std::string_view);
template uint32_t ParseNumber(std::string_view);
template std::optional<uint32_t> TryParseNumber(std::string_view);
template int64_t ParseNumber(std::string_view);
template std::optional<int64_t> TryParseNumber(std::string_view);
template uint64_t ParseNumber(std::string_view);
template std::optional<uint64_t> TryParseNumber(std::string_view);
template float ParseNumber(std::string_view);
template std::optional<float> TryParseNumber(std::string_view);
template double ParseNumber(std::string_view);
template std::optional<double> TryParseNumber(std::string_view);

}  // namespace gh
