/*
 * Checks two ways of putting line feeds into a text, at words and at characters, and the rules
 * that choose between them. Widths come from a measuring function that the caller passes in. The
 * last test compares the result with the wrapping of a real label.
 */
#include "core/UtilLineBreak.h"

#include "engine/controls/SpriteText.h"
#include "engine/text/Utf.h"
#include "support/EngineTest.h"
#include "ui/LocalizedText.h"

namespace gh::Util {
namespace {

// Counts characters, not bytes, so a Hangul syllable is 10 wide like a Latin letter, and a width
// of 100 holds ten.
float TenEach(std::string_view text) {
    return 10.f * Utf::Length(text);
}

struct Case {
    std::string text;
    float width;
    // When set, color tags take no width and are not split; otherwise they are measured as plain
    // text.
    bool colors;
    std::string broken;
};

TEST(UtilLineBreak, BreaksAtWords) {
    // A word longer than a line is cut where the line is full. A width of 5 is less than one
    // character, yet each line still takes one, so the loop moves on.
    const Case cases[] = {
        {"", 100, false, ""},
        {"Hello world", 100, false, "Hello \nworld"},
        {"one\ntwo,three!four", 100, false, "one\ntwo,three!\nfour"},
        {"go abcdefghijklmnopqrs x", 100, false, "go abcdefg\nhijklmnopq\nrs x"},
        {"Hello you, world", 100, false, "Hello you, \nworld"},  // A blank hangs over, and begins no line.
        {"한글", 5, false, "한\n글"},
        {"ab [#ff0000]cd ef gh", 100, true, "ab [#ff0000]cd \nef gh"},
        {"ab [#ff0000]cd", 100, false, "ab [#ff000\n0]cd"},
    };
    for (const auto& [text, width, colors, broken] : cases) {
        EXPECT_EQ(GetStringLineSpace(text, width, TenEach, colors), broken);
    }
}

TEST(UtilLineBreak, AWordWithoutEndHoldsNobodyUp) {
    const std::string broken = GetStringLineSpace(std::string(100'000, 'W'), 1000, TenEach, false);
    // 1000 / 10 gives 100 characters a line, so 100,000 make 1000 lines with 999 breaks between
    // them.
    EXPECT_EQ(std::ranges::count(broken, '\n'), 999);
}

TEST(UtilLineBreak, BreaksAtCharacters) {
    // An opening bracket may not end a line, so 「 moves down although it would fit. Unlike the
    // word breaker, this one lets a blank begin a line.
    const Case cases[] = {
        {"あいうえお", 30, false, "あいう\nえお"},
        {"あい「う」", 30, false, "あい\n「う」"},
        {"a\nbc d", 30, false, "a\nbc\n d"},
        {"a[#ff0000]bcd", 60, true, "a[#ff0000]bc\nd"},
        {"ab😀", 30, false, "ab\n😀"},
    };
    for (const auto& [text, width, colors, broken] : cases) {
        EXPECT_EQ(GetStringNotLineSpace(text, width, TenEach, colors), broken);
    }
}

using UtilLineBreakTest = EngineTest;

TEST_F(UtilLineBreakTest, LanguageAndWordCountChooseTheWay) {
    // Korean breaks at words unless the text has no more words than the limit, here two; Japanese
    // breaks at characters.
    for (auto [language, fewWords, broken] :
         {std::tuple{"KOR", 0, "Hello \nworld"}, {"KOR", 2, "Hello worl\nd"}, {"JPN", 0, "Hello worl\nd"}}) {
        LocalizedText::Init(language);
        EXPECT_EQ(GetStringIncludeLineByWidthFeed("Hello world", 100, TenEach, fewWords), broken);
    }
}

TEST_F(UtilLineBreakTest, BreaksWhereALabelWouldWrap) {
    auto& label = *Make("Tip text multiline").GetComponent<SpriteText>();
    label.maxWidth = label.WidthOf("one two  ");
    EXPECT_EQ(GetStringIncludingLineFeedBySpriteText(label, "one two three.\nfour"), "one two \nthree.\nfour");
    // The label is borrowed for measuring and left empty, so its text must be set afterwards.
    EXPECT_EQ(label.Text(), "");
}

}  // namespace
}  // namespace gh::Util
