#pragma once

#include <array>
#include <optional>

#include "engine/codes/Bytes.h"

namespace gh {

// Rijndael in ECB mode with PKCS #7 padding. The local files use blocks of 32 bytes, which libraries do not offer;
// with blocks of 16 bytes it is AES.
template <size_t BlockSize>
class Rijndael {
public:
    // Throws ArgumentError unless the key has 16, 24 or 32 bytes.
    explicit Rijndael(ByteView key);

    Bytes Encrypt(ByteView plain) const;
    // None for a bad length or bad padding, which a wrong key nearly always gives.
    std::optional<Bytes> Decrypt(ByteView cipher) const;

private:
    static constexpr size_t kColumns = BlockSize / 4;
    using State = std::array<uint32_t, kColumns>;

    std::vector<State> encryptionKeys_;  // one for each round, and one before the first
    std::vector<State> decryptionKeys_;
};

using Rijndael256 = Rijndael<32>;

}  // namespace gh
