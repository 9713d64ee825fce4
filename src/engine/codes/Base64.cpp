#include "engine/codes/Base64.h"

#include <algorithm>
#include <array>

#include "engine/base/Error.h"

namespace gh::Base64 {
namespace {

constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr uint8_t kSpace = 64, kPadding = 65, kForeign = 66;

constexpr auto kValues = [] {
    std::array<uint8_t, 256> values;
    values.fill(kForeign);
    for (uint8_t i = 0; i < kAlphabet.size(); ++i) values[kAlphabet[i]] = i;
    for (const char space : {' ', '\t', '\r', '\n'}) values[space] = kSpace;
    values['='] = kPadding;
    return values;
}();

}  // namespace

std::string Encode(ByteView bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    for (size_t from = 0, to = 0; from < bytes.size(); from += 3, to += 4) {
        const size_t count = std::min<size_t>(3, bytes.size() - from);
        uint32_t group = 0;
        for (size_t i = 0; i < count; ++i) group |= bytes[from + i] << (16 - 8 * i);
        for (size_t i = 0; i <= count; ++i) text[to + i] = kAlphabet[group >> (18 - 6 * i) & 63];
    }
    return text;
}

std::optional<Bytes> TryDecode(std::string_view text) {
    Bytes bytes(text.size() / 4 * 3);
    size_t size = 0, inGroup = 0, padding = 0;
    uint32_t group = 0;
    for (const uint8_t character : text) {
        const uint8_t value = kValues[character];
        if (value == kSpace) continue;
        if (value == kPadding)
            ++padding;
        else if (value == kForeign || padding > 0)
            return {};
        group = group << 6 | (value & 63);
        if (++inGroup < 4) continue;
        for (const int shift : {16, 8, 0}) bytes[size++] = uint8_t(group >> shift);
        inGroup = 0;
    }
    if (inGroup != 0 || padding > 2) return {};
    bytes.resize(size - padding);
    return bytes;
}

Bytes Decode(std::string_view text) {
    auto bytes = TryDecode(text);
    if (!bytes) throw FormatError("a text is not Base64");
    return std::move(*bytes);
}

}  // namespace gh::Base64
