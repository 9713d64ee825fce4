#pragma once

#include <array>
#include <optional>

#include "engine/codes/Bytes.h"

namespace gh {

// The cipher of the packets: AES-128 in CBC mode with PKCS #7 padding.
class AesCbc {
public:
    using Block = std::array<uint8_t, 16>;

    explicit AesCbc(const Block& key, const Block& vector = {}) : key_(key), vector_(vector) {}

    Bytes Encrypt(ByteView plain) const;
    // None for a bad length or bad padding, which a wrong key nearly always gives.
    std::optional<Bytes> Decrypt(ByteView cipher) const;

private:
    std::optional<Bytes> Transform(ByteView input, bool encrypt) const;

    Block key_;
    Block vector_;
};

}  // namespace gh
