#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/codes/AesCbc.h"
#include "engine/codes/Bytes.h"

namespace gh {

// The cipher that the game server speaks: AES-128-CBC with a vector of zeros, written as Base64.
class PacketSecurity {
public:
    static std::string Encrypt(std::string_view plainText, std::string_view key);
    // None for anything that does not decipher.
    static std::optional<std::string> Decrypt(std::string_view encryptedText, std::string_view key);

    static Bytes Encrypt(ByteView bytes, const AesCbc& cipher) { return cipher.Encrypt(bytes); }
    static std::optional<Bytes> Decrypt(ByteView bytes, const AesCbc& cipher) { return cipher.Decrypt(bytes); }

    // The key's first 16 bytes count; a shorter one is filled up with zeros.
    static AesCbc GetRijndaelManaged(std::string_view secretKey);

private:
    static constexpr AesCbc::Block vi{};
};

}  // namespace gh
