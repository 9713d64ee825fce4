#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace gh {

// Functions take a ByteView and answer Bytes.
using Bytes = std::vector<uint8_t>;
using ByteView = std::span<const uint8_t>;

// The same memory seen the other way; nothing is copied or checked.
inline ByteView AsBytes(std::string_view text [[clang::lifetimebound]]) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string_view AsText(ByteView bytes [[clang::lifetimebound]]) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

Bytes ToBytes(std::string_view text);
// Decodes UTF-8; a broken sequence becomes U+FFFD.
std::string ToText(ByteView bytes);

// Unpredictable bytes for keys and ids. The game's chance comes from the engine's generator instead.
Bytes SecureRandomBytes(size_t count);

}  // namespace gh
