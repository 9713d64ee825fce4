#include "app/ForbiddenWords.h"

#include "features/chat/Emoticon.h"
#include "support/GameTest.h"

namespace gh {
namespace {

TEST(ForbiddenWordsTest, FindsAndMasksWordsInAnyCase) {
    const ForbiddenWords words({"abc", "", "abcde", " übel\r", "바보"});
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},         {"ab c", "ab c"},          {"xAbCx", "x***x"},        {"abcabc", "******"},
        {"ABCDE", "***"}, {"sehr ÜBEL", "sehr ***"}, {"너 바보야", "너 ***야"},
    };
    for (const auto& [text, masked] : cases) {
        EXPECT_EQ(words.Mask(text), masked);
        EXPECT_EQ(words.OccurIn(text), std::string_view(text) != masked) << text;
    }
    EXPECT_FALSE(ForbiddenWords().OccurIn("abc"));
}

TEST_F(GameTest, NicknamesAndChatHaveTheirOwnWordsAndEmoticonsAreSpared) {
    EXPECT_TRUE(Game::hasNickProhibitedWord("TheAdmin"));
    EXPECT_FALSE(Game::IsFilteredStringWidthChatProhibitWord("TheAdmin"));

    Emoticon::emoticonPattern = R"(\(oxymoron\)|\(smile\))";
    EXPECT_EQ(Game::GetFilteredStringWithoutEmoticon("moron(oxymoron)Moron"), "***(oxymoron)***");
    EXPECT_EQ(Game::GetFilteredStringWithChatProhibitedWord("(oxymoron)"), "(oxy***)");
}

}  // namespace
}  // namespace gh
