#include "core/Security.h"

#include <array>
#include <cerrno>
#include <fstream>

#include "engine/base/Error.h"
#include "engine/codes/Crc32.h"
#include "engine/codes/Hex.h"
#include "engine/codes/Rijndael.h"
#include "engine/io/Files.h"

namespace gh::Security {
namespace {

constexpr size_t kKeySize = 32;
constexpr size_t kVectorSize = 16;

Rijndael256 CipherFor(ByteView key, ByteView iv) {
    if (key.empty() || iv.empty()) throw ArgumentError("Key is empty");
    if (iv.size() != kVectorSize) throw ArgumentError("the initialisation value must have 16 bytes");
    return Rijndael256(key);
}

}  // namespace

Bytes EncryptBytes(ByteView data, ByteView key, ByteView iv) {
    if (data.empty()) throw ArgumentError("data is empty");
    return CipherFor(key, iv).Encrypt(data);
}

Bytes EncryptBytes(ByteView data, std::string_view key, std::string_view iv) {
    return EncryptBytes(data, HexStringToByteArray(key), HexStringToByteArray(iv));
}

std::optional<Bytes> DecryptBytes(ByteView cipherText, ByteView key, ByteView iv) {
    if (cipherText.empty()) throw ArgumentError("cipherText is empty");
    return CipherFor(key, iv).Decrypt(cipherText);
}

std::optional<Bytes> DecryptBytes(ByteView cipherText, std::string_view key, std::string_view iv) {
    return DecryptBytes(cipherText, HexStringToByteArray(key), HexStringToByteArray(iv));
}

Bytes GenerateRijndaelKey() {
    return SecureRandomBytes(kKeySize);
}

Bytes GenerateRijndaelIV() {
    return SecureRandomBytes(kVectorSize);
}

std::string ByteArrayToHexString(ByteView bytes) {
    return Hex::Encode(bytes);
}

Bytes HexStringToByteArray(std::string_view text) {
    return Hex::Decode(text);
}

std::string GetCRC32(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw FileError("read", path, {errno, std::generic_category()});
    return GetCRC32(file);
}

std::string GetCRC32(std::istream& stream) {
    uint32_t checksum = 0;
    std::array<char, 16 << 10> chunk;
    while (stream.read(chunk.data(), chunk.size()).gcount() > 0) {
        checksum = Crc32(AsBytes({chunk.data(), static_cast<size_t>(stream.gcount())}), checksum);
    }
    if (stream.bad()) throw Error("the bytes for a checksum could not be read");
    return std::to_string(checksum);
}

void test() {
    const Bytes key = GenerateRijndaelKey(), iv = GenerateRijndaelIV();
    DecryptBytes(EncryptBytes(AsBytes("Here is some data to encrypt!"), key, iv), key, iv);
}

}  // namespace gh::Security
