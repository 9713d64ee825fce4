#include "ui/widgets/UIDynamicLabel.h"

#include "WidgetTest.h"
#include "engine/animation/Animation.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "features/chat/Emoticon.h"
#include "support/Blemishes.h"
#include "ui/widgets/DynamicTextListItemContainer.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// At the font size 40, an "H" is 22 wide and 29 high; with the usual spacing it takes 25.
class UIDynamicLabelTest : public WidgetTest {
protected:
    UIDynamicLabelTest() { Emoticon::Init(); }

    static UIDynamicLabel& Label(const std::string& words = "") {
        return Show("Label UIDynamicLabel fontSize=40 maxFontSize=40 " + words).Get<UIDynamicLabel>("");
    }
    static Rect Quad(const UIDynamicLabel& label, size_t position) {
        return Rect::Spanning(label.mesh->vertices.at(4 * position).XY(),
                              label.mesh->vertices.at(4 * position + 2).XY());
    }
    static Color ColorAt(const UIDynamicLabel& label, size_t position) { return label.mesh->colors.at(4 * position); }
};

TEST_F(UIDynamicLabelTest, ATabInAWrappedTextDoesNotShiftTheColours) {
    UIDynamicLabel& label = Label("resizeType=multiline LineMaxWidth=500");
    label.SetText("H\t[#FF0000]H");
    EXPECT_EQ(ColorAt(label, 2), Color::Red());
}

TEST_F(UIDynamicLabelTest, PlacesGlyphsByAnchorAndAlignment) {
    const struct {
        std::string words;
        Vector2 first, second, afterBlank, nextLine;
    } cases[] = {
        {"anchor=left align=top", {14, 0}, {39, 0}, {79, 0}, {14, -41}},
        {"anchor=center align=center", {-32.5, 21}, {-7.5, 21}, {32.5, 21}, {0, -21}},
        {"anchor=right align=bottom", {-65, 41}, {-40, 41}, {0, 41}, {0, 0}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.words);
        UIDynamicLabel& label = Label(c.words);
        label.SetText("HH H\nH");
        const auto middle = [&](size_t position) { return Quad(label, position).Center() + Vector2{0, 0.5f}; };
        EXPECT_THAT((std::array{middle(0), middle(1), middle(3), middle(5)}),
                    ElementsAre(c.first, c.second, c.afterBlank, c.nextLine));
        EXPECT_EQ(label.GetDisplayLineCount(), 2);
    }
}

TEST_F(UIDynamicLabelTest, MeasuresItsText) {
    UIDynamicLabel& label = Label();
    EXPECT_EQ(label.GetHeight(), 0);
    label.SetText("H 별H");
    EXPECT_EQ(label.GetHeight(), 20 + 20 + 5);
    EXPECT_EQ(label.GetDynamicTextWidth("H H\n"), 25 + 18 + 25);
    EXPECT_EQ(label.GetDynamicTextStartPos("별H").XY(), Quad(label, 2).Min());
    EXPECT_EQ(label.GetDynamicTextStartPos("absent").XY(), Quad(label, 0).Min());
    EXPECT_EQ(label.GetStartPostToStr("a longer text", "text"), Vector3{});
    EXPECT_EQ(label.GetTextWidthFromMultiLine("별H"), 43 + 25);
    EXPECT_THAT(ScreenTexts(), ElementsAre("H 별H"));
}

TEST_F(UIDynamicLabelTest, ColoursGlyphsByTagsOrGradation) {
    UIDynamicLabel& label = Label("textColor=#000000 isGradation startColor=#FF0000 endColor=#FFFFFF");
    label.SetText("a [#ff000080]b\n[#00FF00]c[#12345]");
    EXPECT_EQ(label.Text(), "a b\nc[#12345]");
    EXPECT_THAT((std::array{ColorAt(label, 0), ColorAt(label, 2), ColorAt(label, 4)}),
                ElementsAre(Color::Black(), Color::FromBytes(255, 0, 0, 128), Color::FromBytes(0, 255, 0)));

    label.SetText("a");
    EXPECT_THAT(label.mesh->colors, ElementsAre(Color::White(), Color::Red(), Color::Red(), Color::White()));
}

TEST_F(UIDynamicLabelTest, ATypedTagStaysTextWhenTheLabelIsRefreshed) {
    UIDynamicLabel& label = Label();
    label.SetInputText("[#ff0000]hi");
    Step();
    label.Object().SetActive(false);
    label.Object().SetActive(true);
    EXPECT_EQ(label.Text(), "[#ff0000]hi");
    EXPECT_EQ(label.Object().Instantiate().Get<UIDynamicLabel>("").Text(), "[#ff0000]hi");
}

TEST_F(UIDynamicLabelTest, FitsItsLine) {
    const struct {
        std::string words, text, shown;
        int fontSize = 40;
        float spacing = 3, scale = 1;
    } cases[] = {
        {"resizeType=fontsize LineMaxWidth=100", "HHHH", "HHHH"},
        {"resizeType=fontsize LineMaxWidth=57", "HHHH", "HHHH", 20},
        {"resizeType=fontsize LineMaxWidth=57 minFontSize=30", "HHHH", "HHHH", 30},
        {"resizeType=char-spacing LineMaxWidth=94 maxCharSpacing=4", "HHHH", "HHHH", 40, 1.5f},
        {"resizeType=xscale LineMaxWidth=101", "HHHHHHHH", "HHHHHHHH", 40, 3, 0.5f},
        {"resizeType=ellipsis LineMaxWidth=130", "HHHHHHH", "HH..."},
        {"resizeType=ellipsis LineMaxWidth=80", "HHHHHHH", "HHH"},
        {"resizeType=multiline LineMaxWidth=140", "HH HH HH", "HH HH \nHH"},
        {"resizeType=multiline LineMaxWidth=140 lineMaxCount=1 lineOriginalFontSzie=40 lineMaxFontSzie=20", "HH HH HH",
         "HH HH HH", 20},
        {"resizeType=multiline", "HH HH HH", "HH HH HH"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.words);
        UIDynamicLabel& label = Label(c.words);
        label.SetText(c.text);
        EXPECT_EQ(label.Text(), c.shown);
        EXPECT_EQ(label.fontSize, c.fontSize);
        EXPECT_EQ(label.CharSpacing, c.spacing);
        EXPECT_NEAR(label.Object().localScale.x, c.scale, 1e-4);
    }
}

TEST_F(UIDynamicLabelTest, ANarrowerWindowBreaksTheShownTextAnew) {
    UIDynamicLabel& label = Label("resizeType=multiline LineMaxWidth=500");
    label.SetText("HH HH HH");
    label.FitInto({140, 100});
    EXPECT_EQ(label.Text(), "HH HH \nHH");
}

TEST_F(UIDynamicLabelTest, StacksThaiMarksOnTheirLetter) {
    UIDynamicLabel& label = Label();
    label.SetText("\u0E19\u0E49\u0E33");
    EXPECT_EQ(label.Text(), "\u0E19\u0E49\u0E4D\u0E32");
    EXPECT_EQ(label.GetDynamicTextWidth(label.Text()), label.GetDynamicTextWidth("\u0E19\u0E32"));
    EXPECT_EQ(Quad(label, 1).Center().x, Quad(label, 0).Center().x + 8);
    EXPECT_GE(Quad(label, 1).y, Quad(label, 0).Max().y);
    EXPECT_FLOAT_EQ(Quad(label, 2).y, Quad(label, 1).y + 8);
}

TEST_F(UIDynamicLabelTest, ShowsEmoticonsInTheirBlanks) {
    UIDynamicLabel& label = Label();
    label.SetEmoticonText("[#ff0000]H(wink)H\n(love)(none)");
    EXPECT_EQ(label.Text(), "H H\n (none)");
    const Ref<GameObject> wink = label.Get("1");
    EXPECT_EQ(wink->localPosition, (Vector3{14 + 5 + 15 + 22.5f, 0, -1}));
    EXPECT_EQ(Quad(label, 2).Center().x, 39 + 15 + 45);
    EXPECT_EQ(label.Get<Sprite>("3/emoticon").picture, "love");

    label.SetEmoticonText("H(wink)");
    EXPECT_THAT(label.Object().Children(), ElementsAre(wink.get()));
    label.StopAni();
    EXPECT_FALSE(wink->Get<Animation>("emoticon").IsPlaying());
    label.SetEmoticonText("H(cry)");
    EXPECT_EQ(label.Get<Sprite>("1/emoticon").picture, "cry");
}

TEST_F(UIDynamicLabelTest, AnEmoticonStaysBetweenItsNeighboursAtAnyAnchor) {
    for (const char* words : {"anchor=center align=center", "anchor=right align=bottom"}) {
        UIDynamicLabel& label = Label(words);
        label.SetEmoticonText("H(hi)HHH\nH");
        EXPECT_EQ(label.Get("1").localPosition.XY() - Quad(label, 0).Center(), (Vector2{42.5, 0.5})) << words;
        EXPECT_EQ(Quad(label, 2).x - Quad(label, 0).x, 25 + 15 + 45) << words;
    }
}

TEST_F(UIDynamicLabelTest, EmoticonsTakeRoomOnTheirOwnLineAndGoWithACut) {
    UIDynamicLabel& wrapped = Label("resizeType=multiline LineMaxWidth=140");
    wrapped.SetEmoticonText("HHHH (hi)(hi)(hi)");
    EXPECT_EQ(wrapped.Text(), "HHHH \n  \n ");

    UIDynamicLabel& cut = Label("resizeType=ellipsis LineMaxWidth=140");
    cut.SetEmoticonText("H(hi)HHHH");
    EXPECT_EQ(cut.Text(), "H...");
    EXPECT_THAT(cut.Object().Children(), IsEmpty());
}

TEST_F(UIDynamicLabelTest, LimitsEmoticonsAndCleansWhatPlayersType) {
    const std::string five = "(hi)(hi)(hi)(hi)(hi)";
    EXPECT_EQ(UIDynamicLabel::IsEmoticonMaxStr(five + "(x)"), five + "(x)");
    EXPECT_EQ(ToastText(), "");
    EXPECT_EQ(UIDynamicLabel::IsEmoticonMaxStr(five + "a(cry)b(sad)c"), five + "abc");
    EXPECT_EQ(ToastText(), "A message can hold up to 5 emoticons.");

    const std::pair<std::string_view, std::string_view> cases[] = {
        {"a\nb[#a1B2c3]", "a?b"}, {"\t\\", "??"}, {"[#12345]", "[#12345]"}, {"[#ff[#00000000]0000]x", "x"}};
    for (const auto& [typed, clean] : cases) {
        EXPECT_EQ(UIDynamicLabel::ReplaceUnSupportCharacter(typed, ""), clean);
        EXPECT_EQ(UIDynamicLabel::IsUnSupportCharacter(typed), typed != clean);
    }
}

TEST_F(UIDynamicLabelTest, CutsGlyphsWithTheirPictures) {
    UIDynamicLabel& label = Label("at=100,0");
    label.SetText("HHH");
    const Mesh whole = *label.mesh;
    label.UpdateClipping({139, -100, 100, 200});
    EXPECT_TRUE(Quad(label, 0).IsEmpty());
    EXPECT_EQ(Quad(label, 1), (Rect{39, -15, 11, 29}));
    EXPECT_FLOAT_EQ(label.mesh->uv[4].x, (whole.uv[4].x + whole.uv[5].x) / 2);
    EXPECT_EQ(Quad(label, 2).width, 22);

    label.UpdateClipping({0, 100, 500, 100});
    EXPECT_THAT(ScreenTexts(), IsEmpty());
    label.UnClip();
    EXPECT_EQ(label.mesh->vertices, whole.vertices);
}

TEST_F(UIDynamicLabelTest, ARowIsMeasuredByItsLabelAndClipsIt) {
    auto& list = Show("List list 400x50").Get<ScrollList>("");
    auto& row = Show("Row DynamicTextListItemContainer\n  Text UIDynamicLabel fontSize=40")
                    .Get<DynamicTextListItemContainer>("");
    list.Append(row);
    row.Init("H\nH\nH");
    Step();
    EXPECT_EQ(list.ContentLength(), row.txtText().GetHeight());
    EXPECT_TRUE(Quad(row.txtText(), 4).IsEmpty());
    list.SetScrollPosition(1);
    EXPECT_TRUE(Quad(row.txtText(), 0).IsEmpty());
    EXPECT_FALSE(Quad(row.txtText(), 4).IsEmpty());
}

TEST_F(UIDynamicLabelTest, LabelsWithoutAPlaceKeepClearOfEachOther) {
    GameObject& card = Show("Card column\n  Name UIDynamicLabel size=30\n  Motto UIDynamicLabel \"Onward\" size=30");
    card.Get<UIDynamicLabel>("Name").SetText("Wren");
    EXPECT_THAT(ScreenTexts(), ElementsAre("Wren", "Onward"));
    EXPECT_THAT(Blemishes(), IsEmpty());
}

}  // namespace
}  // namespace gh
