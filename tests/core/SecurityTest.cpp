/*
 * Checks the cipher helpers, the CRC32 checksum and the file helpers. Decryption separates two
 * kinds of failure: cipher text that cannot be decrypted gives nullopt, while unusable arguments
 * throw. The file tests work inside a temporary folder.
 */
#include "core/Security.h"

#include <gmock/gmock.h>

#include <sstream>

#include "core/FileUtil.h"
#include "engine/io/Files.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

using namespace Security;

TEST(Security, EnciphersInBlocksOf32BytesWhateverTheVector) {
    const Bytes key = GenerateRijndaelKey(), iv = GenerateRijndaelIV();
    // Padding adds at least one byte, so 1 and 31 bytes fill one block of 32, but a full 32 needs
    // a second.
    for (auto [plainSize, cipherSize] : {std::pair{1u, 32u}, {31u, 32u}, {32u, 64u}}) {
        const Bytes plain(plainSize, 'x');
        const Bytes cipher = EncryptBytes(plain, key, iv);
        EXPECT_EQ(cipher.size(), cipherSize);
        // The vector here, 16 bytes of FF, is not the one used to encrypt, and the plain bytes
        // still come back.
        EXPECT_EQ(DecryptBytes(cipher, ByteArrayToHexString(key), std::string(32, 'F')), plain);
    }
}

TEST(Security, BadCipherTextIsNoneButBadArgumentsAreErrors) {
    const Bytes key(32, 1), iv(16), data(32);
    // 33 bytes are no whole number of blocks.
    EXPECT_EQ(DecryptBytes(Bytes(33), key, iv), std::nullopt);
    EXPECT_EQ(DecryptBytes(data, key, iv), std::nullopt);
    EXPECT_THROW(DecryptBytes({}, key, iv), ArgumentError);
    EXPECT_THROW(EncryptBytes({}, key, iv), ArgumentError);
    EXPECT_THROW(DecryptBytes(data, Bytes(20), iv), ArgumentError);
    // The vector must have 16 bytes although the blocks have 32.
    EXPECT_THROW(DecryptBytes(data, key, Bytes(32)), ArgumentError);
    EXPECT_THROW(EncryptBytes(data, "", ""), ArgumentError);
}

TEST(Security, ChecksumsAreDecimal) {
    const TempFolder folder;
    const auto file = folder.Path() / "bundle";
    EXPECT_THROW(GetCRC32(file), FileError);
    // 3421780262 is the standard CRC-32 check value 0xCBF43926, written in decimal.
    for (const auto& [content, checksum] : {std::pair<std::string, std::string>{"", "0"},
                                            {"123456789", "3421780262"},
                                            {std::string(100000, 'a'), "467860103"}}) {
        FileUtil::saveFile(content, file);
        EXPECT_EQ(GetCRC32(file), checksum);
    }
    std::istringstream stream("x123456789");
    // The sum starts at the stream's current position, so the consumed x does not count.
    stream.get();
    EXPECT_EQ(GetCRC32(stream), "3421780262");
}

TEST(FileUtil, MakesAndEmptiesFolders) {
    const TempFolder folder;
    const auto root = folder.Path() / "cache", file = root / "deep/er/file";
    EXPECT_THROW(FileUtil::readFile(file), FileError);
    FileUtil::saveFile("text", file);
    EXPECT_EQ(FileUtil::readFile(file), ToBytes("text"));

    // With false the root itself survives; the default removes it too, which is why the last call
    // throws.
    FileUtil::deleteAll(root, false);
    EXPECT_TRUE(std::filesystem::is_empty(root));
    // The whole path becomes folders, its last part included, and IsExists does not count a
    // folder.
    FileUtil::createDirectoryByPath(file);
    EXPECT_TRUE(FileUtil::IsExistDir(file));
    EXPECT_FALSE(FileUtil::IsExists(file));
    FileUtil::deleteAll(root);
    EXPECT_THROW(FileUtil::deleteAll(root), FileError);
}

}  // namespace
}  // namespace gh
