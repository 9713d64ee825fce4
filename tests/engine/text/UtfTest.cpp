#include "engine/text/Utf.h"

#include <gmock/gmock.h>

namespace gh {
namespace {

TEST(UtfTest, CountsAndCutsInUtf16UnitsWithoutHalvingACharacter) {
    const std::string text = "aé한😀z";
    EXPECT_EQ(Utf::ToUtf16(text), u"aé한😀z");
    EXPECT_EQ(Utf::FromUtf16(u"aé한😀z"), text);
    EXPECT_EQ(Utf::Length(text), 6u);
    EXPECT_EQ(Utf::Left(text, 4), "aé한");
    EXPECT_EQ(Utf::Left(text, 5), "aé한😀");
    EXPECT_EQ(Utf::Substring(text, 1, 2), "é한");
    EXPECT_EQ(Utf::Substring(text, 4), "z");
    EXPECT_EQ(Utf::Substring(text, 9, 2), "");
}

TEST(UtfTest, BrokenSequencesBecomeTheReplacementCharacter) {
    const std::pair<std::string, std::string> cases[] = {
        {"a\x80z", "a\uFFFDz"},
        {"\xE2\x82z", "\uFFFDz"},
        {"\xF0\x9F\x98", "\uFFFD"},
        {"\xC0\xAF", "\uFFFD\uFFFD"},                      // overlong
        {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // a surrogate
        {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // above U+10FFFF
    };
    for (const auto& [broken, repaired] : cases) EXPECT_EQ(Utf::Repair(broken), repaired);
    EXPECT_EQ(Utf::FromUtf16(std::u16string{0xD83D, 'a', 0xDE00}), "\uFFFDa\uFFFD");
}

}  // namespace
}  // namespace gh
