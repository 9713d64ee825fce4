#include "engine/controls/SpriteText.h"

#include "support/EngineTest.h"

namespace gh {
namespace {

class SpriteTextTest : public EngineTest {
protected:
    std::string Shown() const {
        std::string shown;
        for (const SpriteText::Line& line : label.Lines()) {
            for (const SpriteText::Run& run : line.runs) shown += run.text;
            shown += '|';
        }
        return shown;
    }

    SpriteText& label = Make("Label off text size=20").Get<SpriteText>("");
};

TEST_F(SpriteTextTest, TagsColourWhatFollowsAndTakeNoRoom) {
    label.color = Color::Gray();
    label.SetText("a[#ff0000]b\nc[#00FF0080]d[#12345]");
    EXPECT_EQ(label.PlainText(), "ab\ncd[#12345]");
    EXPECT_FLOAT_EQ(label.TotalWidth(), label.WidthOf("cd[#12345]"));
    EXPECT_FLOAT_EQ(label.WidthOf("a[#ff0000]한"),
                    label.WidthOf("a") + label.WidthOf("[#ff0000]") + label.WidthOf("한"));

    const auto lines = label.Lines();
    EXPECT_EQ(lines.at(0).runs.at(0).color, Color::Gray());
    EXPECT_EQ(lines.at(1).runs.at(0).color, Color::Red());
    EXPECT_EQ(lines.at(1).runs.at(1).color, Color::FromBytes(0, 255, 0, 128));
}

TEST_F(SpriteTextTest, NumbersAreDrawnWithSeparators) {
    const std::pair<const char*, const char*> cases[] = {
        {"x12000/1500000", "x12,000/1,500,000"},
        {"Pay -4000 or 999", "Pay -4,000 or 999"},
        {"[#123456]1000[#12345678]K", "1,000K"},
        {"2026-05-29 0.12345 00123", "2026-05-29 0.12345 00123"},
        {"Veteran1001 id_1002", "Veteran1001 id_1002"},
        {"at https://a.example/300005", "at https://a.example/300005"},
        {"It has ended. (5330)", "It has ended. (5330)"},
    };
    for (const auto& [text, shown] : cases) {
        label.SetText(text);
        EXPECT_EQ(label.PlainText(), shown);
        EXPECT_EQ(label.Text(), text);
    }
    label.SetText("44181");
    const float width = label.TotalWidth();
    label.isCode = true;
    EXPECT_EQ(label.PlainText(), "44181");
    EXPECT_LT(label.TotalWidth(), width);
}

TEST_F(SpriteTextTest, ASingleLineIsMeasuredWholeAndShownSqueezed) {
    label.SetText("A very long name");
    label.maxWidth = 100;
    EXPECT_FLOAT_EQ(label.TotalWidth(), label.WidthOf(label.Text()));
    EXPECT_EQ(label.DisplayLineCount(), 1);
    EXPECT_EQ(label.LocalBounds().size, (Vector3{100, 20, 0}));
}

TEST_F(SpriteTextTest, BreaksLinesAtBlanksOrElseWithinWords) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "|"},
        {"1234", "1234|"},
        {"1234 ", "1234 |"},
        {"1234   56", "1234   |56|"},
        {"1 2 345", "1 2 |345|"},
        {"123456789", "1234|5678|9|"},
        {"12[#ff0000]34\n\n5\n", "1234||5||"},
        {"가나다", "가나|다|"},
    };
    label.multiline = label.isCode = true;
    label.maxWidth = label.WidthOf("1234");
    for (const auto& [text, shown] : cases) {
        label.SetText(text);
        EXPECT_EQ(Shown(), shown);
        EXPECT_EQ(label.DisplayLineCount(), std::ranges::count(Shown(), '|')) << text;
        EXPECT_LE(label.TotalWidth(), label.maxWidth) << text;
    }

    label.maxWidth = 1;
    label.SetText("12");
    EXPECT_EQ(Shown(), "1|2|");
}

}  // namespace
}  // namespace gh
