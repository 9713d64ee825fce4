#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace gh {

// One argument of a format: a text, a number, a truth value ("True", "False") or an enumeration (its number).
// It only views a text, so it lives no longer than the call.
struct FormatArg {
    FormatArg(const char* text) : value(std::string_view(text ? text : "")) {}
    FormatArg(std::string_view text) : value(text) {}
    FormatArg(const std::string& text) : value(std::string_view(text)) {}
    FormatArg(float real) : value(real) {}
    FormatArg(double real) : value(real) {}
    template <std::integral T>
    FormatArg(T number) {
        if constexpr (std::same_as<T, bool>)
            value = std::string_view(number ? "True" : "False");
        else if constexpr (std::same_as<T, char>)
            value = number;
        else if constexpr (std::is_unsigned_v<T>)
            value = uint64_t(number);
        else if constexpr (sizeof(T) <= sizeof(int32_t))
            value = int32_t(number);
        else
            value = int64_t(number);
    }
    template <class T>
        requires std::is_enum_v<T>
    FormatArg(T member) : FormatArg(std::underlying_type_t<T>(member)) {}

    std::variant<std::string_view, char, int32_t, int64_t, uint64_t, float, double> value;
};

// One value in a form. Groups are parted by "," and decimals by "."; an exact half rounds away from zero.
//   (none)    12   12.5       a float has at most 7 significant digits, a double 15
//   F1        99.9            fixed decimals
//   N0        1,234,567       fixed decimals and groups of three
//   D3, X2    007   7F        integers only: at least so many decimal or hexadecimal digits
//   00, 0.#   05   2.5        a picture: "0" is a digit that always stands, "#" one that may, "," asks for groups
std::string FormatValue(const FormatArg& argument, std::string_view form = {});

// Fills in "{0}", "{0:form}" and "{0,width:form}"; "{{" and "}}" are braces. A positive width pads on the left.
// Throws FormatError when the format is broken or names an argument that is not there.
std::string FormatList(std::string_view format, std::span<const FormatArg> arguments);

template <class... Arguments>
std::string Format(std::string_view format, const Arguments&... arguments) {
    return FormatList(format, std::array<FormatArg, sizeof...(Arguments)>{FormatArg(arguments)...});
}

// The text with separators in its numbers, as N0 writes them: "x12000/15000" becomes "x12,000/15,000".
std::string GroupDigits(std::string_view text);

}  // namespace gh
