#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/codes/Bytes.h"

// The standard alphabet with padding (RFC 4648). No line breaks are written; white space is skipped when reading.
namespace gh::Base64 {

std::string Encode(ByteView bytes);
Bytes Decode(std::string_view text);  // throws FormatError
std::optional<Bytes> TryDecode(std::string_view text);

}  // namespace gh::Base64
