#pragma once

#include <string>
#include <string_view>

#include "engine/codes/Bytes.h"

namespace gh::Hex {

// Two lower-case digits for each byte.
std::string Encode(ByteView bytes);
// Takes either case. Throws ArgumentError for an odd length, FormatError for anything but digits.
Bytes Decode(std::string_view text);

}  // namespace gh::Hex
