#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace gh {

// Numbers from text, for the 16, 32 and 64-bit integers, float and double. White space may surround the number and a
// sign may lead it; a real may have a "." and an exponent.

// Throws FormatError for a text that is no number of this kind, OverflowError for one that does not fit.
template <class Number>
Number ParseNumber(std::string_view text);

template <class Number>
std::optional<Number> TryParseNumber(std::string_view text);

// Hexadecimal digits of either case and nothing else.
uint32_t ParseHex(std::string_view digits);
std::optional<uint32_t> TryParseHex(std::string_view digits);

}  // namespace gh
