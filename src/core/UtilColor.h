#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"

// Colours as texts. Reading raises FormatError for anything but hexadecimal digits.
namespace gh::Util {

// The tag that colours the rest of a label: "[#RRGGBBAA]". Reading also takes "[#RRGGBB]".
std::string GetColorTag(Color color);
Color HexToColorTag(std::string_view hex);

// "RRGGBB", opaque.
std::string ColorToHex(Color color);
Color HexToColor(std::string_view hex);

}  // namespace gh::Util
