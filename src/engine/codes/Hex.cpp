#include "engine/codes/Hex.h"

#include "engine/base/Error.h"
#include "engine/text/Parse.h"

namespace gh::Hex {

std::string Encode(ByteView bytes) {
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const uint8_t byte : bytes) text.append({kDigits[byte >> 4], kDigits[byte & 15]});
    return text;
}

// The text is often a key, so the errors do not quote it.
Bytes Decode(std::string_view text) {
    if (text.size() % 2 != 0) throw ArgumentError("a hexadecimal text has an odd length");
    Bytes bytes(text.size() / 2);
    for (size_t i = 0; i < bytes.size(); ++i) {
        const auto byte = TryParseHex(text.substr(2 * i, 2));
        if (!byte) throw FormatError("a text is not hexadecimal");
        bytes[i] = uint8_t(*byte);
    }
    return bytes;
}

}  // namespace gh::Hex
