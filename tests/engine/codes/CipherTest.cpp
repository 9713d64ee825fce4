/*
 * Checks Rijndael and AesCbc against published vectors, against each other, and with input they
 * must refuse. Decrypt reports bad data through an empty result, while a key of the wrong length
 * throws on construction.
 */
#include <gmock/gmock.h>

#include "engine/base/Error.h"
#include "engine/codes/AesCbc.h"
#include "engine/codes/Hex.h"
#include "engine/codes/Rijndael.h"

namespace gh {
namespace {

// Needs at least as many bytes as a block holds, and ignores the rest.
AesCbc::Block BlockOf(ByteView bytes) {
    AesCbc::Block block;
    std::ranges::copy(bytes.first(block.size()), block.begin());
    return block;
}

// The vectors that were published with the cipher, for the widest block and each length of key.
TEST(RijndaelTest, MatchesThePublishedVectors) {
    const Bytes key = Hex::Decode("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe");
    const Bytes plain = Hex::Decode("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
    const std::pair<size_t, std::string> cases[] = {
        {16, "7d15479076b69a46ffb3b3beae97ad8313f622f67fedb487de9f06b9ed9c8f19"},
        {24, "5d7101727bb25781bf6715b0e6955282b9610e23a43c2eb062699f0ebf5887b2"},
        {32, "a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"},
    };
    for (const auto& [keySize, firstBlock] : cases) {
        const Rijndael256 rijndael(ByteView(key).first(keySize));
        const Bytes cipher = rijndael.Encrypt(plain);
        // The plain text fills one block of 32 bytes, so padding adds another: 64 bytes, or 128
        // hex digits.
        EXPECT_THAT(Hex::Encode(cipher), testing::AllOf(testing::StartsWith(firstBlock), testing::SizeIs(128)));
        EXPECT_EQ(rijndael.Decrypt(cipher), plain);
    }
}

// On a single block with a vector of zeros, the two modes are the same.
TEST(RijndaelTest, AgreesWithTheLibraryOnNarrowBlocks) {
    Bytes key(16);
    for (size_t round = 0; round < 200; ++round) {
        // Lengths run from 0 to 15, which leaves room for padding within the single block.
        const Bytes plain(round % 16, uint8_t(round));
        const Bytes cipher = AesCbc(BlockOf(key)).Encrypt(plain);
        ASSERT_EQ(Rijndael<16>(key).Encrypt(plain), cipher);
        ASSERT_EQ(Rijndael<16>(key).Decrypt(cipher), plain);
        // One padded block is 16 bytes long, just right as the next key.
        key = cipher;
    }
}

TEST(RijndaelTest, RefusesBadLengthsAndBadPadding) {
    const Rijndael256 rijndael(Bytes(32, 1));
    for (const size_t size : {0, 16, 33}) EXPECT_FALSE(rijndael.Decrypt(Bytes(size)));
    for (const uint8_t last : {0, 2, 33}) {
        Bytes block(32, 9);
        block.back() = last;
        Bytes withoutPadding = rijndael.Encrypt(block);
        // Dropping the block of real padding makes the chosen last byte count as padding. 0 is no
        // valid length, 33 exceeds the block, and 2 would need another 2 before it, where a 9
        // stands.
        withoutPadding.resize(32);
        EXPECT_FALSE(rijndael.Decrypt(withoutPadding)) << int(last);
    }
    EXPECT_THROW(Rijndael256(Bytes(20)), ArgumentError);
}

// NIST SP 800-38A, F.2.1.
TEST(AesCbcTest, MatchesThePublishedVectorAndRefusesWhatIsCutOrForeign) {
    const AesCbc aes(BlockOf(Hex::Decode("2b7e151628aed2a6abf7158809cf4f3c")),
                     BlockOf(Hex::Decode("000102030405060708090a0b0c0d0e0f")));
    const Bytes plain = Hex::Decode("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51");
    const Bytes cipher = aes.Encrypt(plain);
    EXPECT_THAT(Hex::Encode(cipher),
                testing::StartsWith("7649abac8119b246cee98e9b12e9197d5086cb9b507219ee95db113a917678b2"));
    EXPECT_EQ(aes.Decrypt(cipher), plain);
    // The whole cipher has 48 bytes. Cutting it to 32 leaves complete blocks, but the last no
    // longer ends in padding.
    for (const size_t size : {0, 32, 47}) EXPECT_FALSE(aes.Decrypt(ByteView(cipher).first(size))) << size;
    EXPECT_FALSE(AesCbc(AesCbc::Block{}).Decrypt(cipher));
}

}  // namespace
}  // namespace gh
