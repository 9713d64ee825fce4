#include "core/UtilText.h"

#include <gmock/gmock.h>

namespace gh::Util {
namespace {

TEST(UtilText, MeasuresAndJudgesWhatPlayersType) {
    const struct {
        std::string text;
        int32_t wideCount, utf16Bytes;
        bool special;
    } cases[] = {{"", 0, 0, false},   {"Wren7é", 6, 12, false}, {"ab한글", 6, 8, false}, {"かな漢", 6, 6, false},
                 {"a_b", 3, 6, true}, {"a b", 3, 6, true},      {"ㅋ", 2, 2, true},      {"😀", 2, 4, true},
                 {"！", 1, 2, true},  {"Ａ", 1, 2, false}};
    for (const auto& [text, wideCount, utf16Bytes, special] : cases) {
        EXPECT_EQ(GetByteCountByLanguageCode(text), wideCount) << text;
        EXPECT_EQ(GetUnicodeStringLength(text), utf16Bytes) << text;
        EXPECT_EQ(IsContainSpecialChar(text), special) << text;
    }
}

TEST(UtilText, CutsAndFilters) {
    EXPECT_EQ(GetStringWithinUnicodeLength("한글😀!", 6), "한글");
    EXPECT_EQ(GetStringWithinUnicodeLength("ab", 99), "ab");
    EXPECT_TRUE(IsJsonErrorChar(":]"));
    EXPECT_EQ(ReplaceJsonErrorChar("{a}[b]\xFF"), "ab\uFFFD");
    EXPECT_EQ(TrimNonNumberCharacter("ab12cd34"), "12");
    EXPECT_EQ(TrimNonNumberCharacter("abcd"), "");
    EXPECT_EQ(GetStringByBuilder("Lv.", 7, '/', 2.5f, std::string("!")), "Lv.7/2.5!");
}

TEST(UtilText, SearchesFromTheEnd) {
    for (auto [count, position] : {std::pair{0, -1}, {1, 5}, {2, 3}, {5, 1}}) {
        EXPECT_EQ(LastIndexOf("a_b_c_d", '_', count), position) << count;
    }
    EXPECT_EQ(LastIndexOf("abc", '_', 1), -1);
}

TEST(UtilText, Base64FollowsTheEncoding) {
    for (auto [encoding, base64] :
         {std::pair{TextEncoding::UTF8, "Ye2VnA=="}, {TextEncoding::UTF16LittleEndian, "YQBc1Q=="}}) {
        EXPECT_EQ(Base64Encode("a한", encoding), base64);
        EXPECT_EQ(Base64Decode(base64, encoding), "a한");
    }
}

}  // namespace
}  // namespace gh::Util
