#pragma once

#include <filesystem>
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

#include "engine/codes/Bytes.h"

// The cipher of the local files (Rijndael, 256-bit blocks, ECB, PKCS #7) and the checksum of downloads.
namespace gh::Security {

// The key has 16, 24 or 32 bytes; the vector must have 16 and does not change the result. As texts both are
// hexadecimal. A wrong length and empty input raise ArgumentError; bytes that do not decipher give none.
Bytes EncryptBytes(ByteView data, ByteView key, ByteView iv);
Bytes EncryptBytes(ByteView data, std::string_view key, std::string_view iv);
std::optional<Bytes> DecryptBytes(ByteView cipherText, ByteView key, ByteView iv);
std::optional<Bytes> DecryptBytes(ByteView cipherText, std::string_view key, std::string_view iv);

Bytes GenerateRijndaelKey();
Bytes GenerateRijndaelIV();

std::string ByteArrayToHexString(ByteView bytes);
Bytes HexStringToByteArray(std::string_view text);

// CRC-32 in decimal digits, of a whole file or of the rest of a stream.
std::string GetCRC32(const std::filesystem::path& path);
std::string GetCRC32(std::istream& stream);

// Sends a sentence through the cipher and back under a new key. Raises whatever the cipher raises.
void test();

}  // namespace gh::Security
