/*
 * Drives the in-game log window by touch and reads its rows back. Draw feeds a finger's path to
 * the input queue one step at a time, Type fills one of the window's fields, and Page returns the
 * text of the rows. The base fixture starts without the developer tools, while OpenLogTest
 * installs them and begins with the window open on an emptied log.
 */
#include "cheat/DebugLogList.h"

#include "cheat/DeveloperTools.h"
#include "core/UtilDevice.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "support/GameTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum DebugLogList::DebugType;
using testing::Contains;
using testing::ElementsAre;

class DebugLogListTest : public GameTest {
protected:
    static DebugLogList& TheLog() { return DebugLogList::Instance(); }
    static GameObject& Window() { return GameUI::uiCommonUI()->Get("Debug/Log"); }

    static void Add(int count) {
        for (int i = 0; i < count; ++i) TheLog().AddLog(FormatValue(i), Normal);
    }

    static std::vector<std::string> Page() {
        std::vector<std::string> lines;
        for (const ListItem* item : Window().Get<ScrollList>("LogHistory").Items())
            lines.push_back(item->Object().Get<SpriteText>("Text").PlainText());
        return lines;
    }

    static void Type(std::string_view field, std::string_view text) {
        Tap(std::string(field) + "/Text_Field");
        Window().Get<TextField>(std::string(field) + "/Text_Field").SetText(text);
        Finger::Done();
        Step();
    }

    // Carries the finger on through these points, in pixels from where it went down.
    static void Draw(std::initializer_list<Vector2> ways) {
        const Vector2 start{100, 650};
        InputQueue::Press(start);
        Step();
        // Every point is an offset from the start, not from the point before it: {801, 0}, {801,
        // -501} leads to (901, 650) and then (901, 149).
        for (const Vector2 way : ways) {
            InputQueue::Move(start + way);
            Step();
        }
        InputQueue::Lift();
        Step();
    }
};

TEST_F(DebugLogListTest, TheGestureOpensAndClosesItOnlyWithTheDevelopersTools) {
    Draw({{801, 0}, {801, -501}});
    EXPECT_EQ(GameUI::uiCommonUI()->Get("Debug").ChildCount(), 0);

    DeveloperTools::Install();
    Step();
    // Each path just fails to open the window. The first goes 800 across where 801 is enough, the
    // second 500 along y where 501 is enough, and the third has the right lengths in the wrong
    // order.
    for (const std::initializer_list<Vector2> tooShort :
         {std::initializer_list<Vector2>{{800, 0}, {800, -600}}, {{801, 0}, {801, -500}}, {{0, -501}, {801, -501}}}) {
        Draw(tooShort);
        EXPECT_FALSE(TheLog().IsShown());
    }
    Log::Info("Something has happened.");
    Draw({{801, 0}, {801, -501}});
    EXPECT_TRUE(TheLog().IsShown());
    EXPECT_THAT(Page(), Contains("Something has happened."));
    // Opening is not a toggle: the same gesture leaves an open window open, and only the reversed
    // order closes it.
    Draw({{801, 0}, {801, -501}});
    EXPECT_TRUE(TheLog().IsShown());
    Draw({{0, -501}, {801, -501}});
    EXPECT_FALSE(TheLog().IsShown());
}

class OpenLogTest : public DebugLogListTest {
protected:
    OpenLogTest() {
        DeveloperTools::Install();
        Step();
        // Installing the tools leaves the window closed, as the gesture test shows, so it is
        // ClearList that opens it.
        TheLog().ClearList();
        EXPECT_TRUE(TheLog().IsShown());
    }
};

TEST_F(OpenLogTest, KeepsAPageOfTheNewestLinesAndJumpsToOthers) {
    Add(100);
    EXPECT_EQ(Page().front(), "0");
    // The second batch counts from 0 again. Of 120 lines the page keeps the last 100, from "20" of
    // the first batch to "19" of the second.
    Add(20);
    EXPECT_EQ(Page().size(), 100);
    EXPECT_EQ(Page().front(), "20");
    EXPECT_EQ(Window().Get<TextField>("Goto/Text_Field").Text(), "20");

    // The position is held between 0 and 120 - 100 = 20, so -7 shows the top and 50 the last full
    // page. A lone minus is no number and shows 20 as well.
    for (const auto& [typed, first] : {std::pair("-7", "0"), {"5", "5"}, {"50", "20"}, {"-", "20"}}) {
        Type("Goto", typed);
        EXPECT_EQ(Page().front(), first) << typed;
    }

    // While locked, the page doesn't follow new lines, so its last row is still "19" after another
    // line is added.
    Tap("Lock_Button");
    TheLog().AddLog("unseen", Normal);
    EXPECT_EQ(Page().back(), "19");
    Tap("Lock_Button");
    EXPECT_EQ(Window().Get<SpriteText>("Lock_Button/Text").Text(), "Lock");

    Add(DebugLogList::MaxLogCount);
    Type("Goto", "0");
    EXPECT_EQ(Page().front(), "0");
}

TEST_F(OpenLogTest, FiltersSearchesAndCopies) {
    TheLog().AddLog("A small thing", Normal);
    TheLog().AddLog("Some thing is odd", Warning);
    TheLog().AddLog(std::string("Every thing broke: ").append(6'000, 'x'), Error);
    EXPECT_EQ(Page().size(), 3);
    EXPECT_EQ(Page().back().size(), DebugLogList::MaxStringLength + 3);

    // Search and filter apply together. The warning passes the first filter step but not the
    // second, and the error there doesn't contain "Some", which leaves no rows. The third tap is
    // back at All.
    Type("Search", "Some");
    EXPECT_THAT(Page(), ElementsAre("Some thing is odd"));
    Tap("Filter_Button");
    EXPECT_THAT(Page(), ElementsAre("Some thing is odd"));
    Tap("Filter_Button");
    EXPECT_EQ(Page().size(), 0);
    Tap("Filter_Button");
    EXPECT_EQ(Window().Get<SpriteText>("Filter_Button/Text").Text(), "All");

    // The clipboard is checked before each tap, so it is the third tap on a row that copies it.
    for (int tap = 0; tap < 3; ++tap) {
        EXPECT_EQ(Util::Clipboard(), "");
        Tap("Some thing is odd");
    }
    EXPECT_EQ(Util::Clipboard(), "Some thing is odd");

    // Warnings and errors can still be read.
    Tap("Clear_Button");
    EXPECT_EQ(Page().size(), 0);
    Tap("Filter_Button");
    EXPECT_THAT(Page(), ElementsAre("Some thing is odd"));
}

}  // namespace
}  // namespace gh
