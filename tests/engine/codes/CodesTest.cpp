/*
 * Round trips and refusals for the text encodings, the checksum and the gzip container. Broken
 * text makes the decoders throw, while a damaged or oversized gzip stream gives an empty result.
 */
#include <gmock/gmock.h>

#include "engine/base/Error.h"
#include "engine/codes/Base64.h"
#include "engine/codes/Crc32.h"
#include "engine/codes/Gzip.h"
#include "engine/codes/Hex.h"

namespace gh {
namespace {

TEST(Base64Test, PadsToFourAndRefusesAnythingElse) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFB\xFF\xFE", "+//+"}};
    for (const auto& [plain, text] : cases) {
        EXPECT_EQ(Base64::Encode(AsBytes(plain)), text);
        // A line break after the text is accepted, unlike the malformed padding and foreign
        // characters below.
        EXPECT_EQ(Base64::Decode(text + "\r\n"), ToBytes(plain));
    }
    for (const auto text : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Z=g=", "Zm9-", "Zmé"}) {
        EXPECT_THROW(Base64::Decode(text), FormatError) << text;
    }
}

TEST(HexTest, WritesLowerCaseAndReadsEither) {
    EXPECT_EQ(Hex::Encode(Hex::Decode("0aFF")), "0aff");
    EXPECT_THROW(Hex::Decode("abc"), ArgumentError);
    EXPECT_THROW(Hex::Decode("+1"), FormatError);
}

TEST(Crc32Test, GivesTheCheckValueInOnePieceOrSeveral) {
    EXPECT_EQ(Crc32({}), 0u);
    EXPECT_EQ(Crc32(AsBytes("123456789")), 0xCBF43926);
    // The second argument is the checksum so far, so pieces can be chained from the inside out. An
    // empty last piece changes nothing.
    EXPECT_EQ(Crc32({}, Crc32(AsBytes("6789"), Crc32(AsBytes("12345")))), 0xCBF43926);
}

TEST(GzipTest, WritesTheFixedHeaderAndReadsOtherWriters) {
    for (const Bytes& bytes : {Bytes(), Bytes(100'000, 'a'), SecureRandomBytes(100'000)}) {
        const Bytes packed = Gzip::Compress(bytes);
        EXPECT_EQ(Hex::Encode(ByteView(packed).first(10)), "1f8b0800000000000400");
        EXPECT_EQ(Gzip::Decompress(packed), bytes);
    }
    const Bytes withNameAndTime = Hex::Decode("1f8b08080100000000036100cbc80400ac2a93d802000000");
    EXPECT_EQ(Gzip::Decompress(withNameAndTime), ToBytes("hi"));
}

TEST(GzipTest, RefusesWhatIsCutDamagedOrTooLarge) {
    Bytes packed = Gzip::Compress(Bytes(50'000, 'a'));
    // The limit is inclusive: 50,000 bytes pass at 50,000 and fail at 49,999.
    EXPECT_TRUE(Gzip::Decompress(packed, 50'000));
    EXPECT_FALSE(Gzip::Decompress(packed, 49'999));
    for (size_t size = 0; size < packed.size(); ++size) EXPECT_FALSE(Gzip::Decompress(ByteView(packed).first(size)));
    // A gzip stream ends with four bytes of checksum and four of length. This flips a bit of the
    // checksum and leaves the packed data itself intact.
    packed[packed.size() - 8] ^= 1;
    EXPECT_FALSE(Gzip::Decompress(packed));
}

}  // namespace
}  // namespace gh
