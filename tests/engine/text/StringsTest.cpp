#include "engine/text/Strings.h"

#include <gmock/gmock.h>

namespace gh {
namespace {

using testing::ElementsAre;

TEST(StringsTest, CutsTextsIntoPieces) {
    EXPECT_THAT(Strings::Split("a,,b,", ','), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(Strings::Split("", ','), ElementsAre(""));
    EXPECT_THAT(Strings::Words("  a \tb "), ElementsAre("a", "b"));
    EXPECT_THAT(Strings::Lines("a\r\n\nb\r\rc\n"), ElementsAre("a", "", "b", "", "c"));
    EXPECT_EQ(Strings::Trim(" \ta b\n"), "a b");
    EXPECT_EQ(Strings::Trim("  "), "");
}

TEST(StringsTest, ReplacesOnceAndChangesOnlyAsciiLetters) {
    EXPECT_EQ(Strings::Replace("a-a", "a", "aa"), "aa-aa");
    EXPECT_EQ(Strings::Replace("abc", "", "x"), "abc");
    EXPECT_EQ(Strings::ToUpper("az-é"), "AZ-é");
    EXPECT_TRUE(Strings::EqualsIgnoreCase("TRUE", "true"));
    EXPECT_FALSE(Strings::EqualsIgnoreCase("TRUE", "tru"));
}

}  // namespace
}  // namespace gh
