/*
 * Drives scroll lists through simulated fingers, the wheel and direct calls, and reads the result
 * from row positions and from which rows are active. MakeList builds a list and Fill appends rows
 * named by index, so Shown can give the visible rows as a string such as "3456". Most tests use
 * rows 100 high in a window of 400. Ten of them leave 600 to scroll, and a scroll position is a
 * share of that length.
 */
#include "engine/controls/ScrollList.h"

#include "engine/controls/ListButton.h"
#include "engine/controls/ListItemContainer.h"
#include "engine/input/Input.h"
#include "engine/scene/MethodList.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

constexpr const char* kRow = "Row item 400x100\n  Buy button 200x100";

class ScrollListTest : public ControlsTest {
protected:
    // Rows are named by their index.
    static ScrollList& MakeList(const std::string& words, int rows, const char* row = kRow) {
        ScrollList& list = Make("List list " + words).Get<ScrollList>("");
        Fill(list, rows, row);
        return list;
    }
    static void Fill(ScrollList& list, int rows, const char* row = kRow) {
        for (int i = 0; i < rows; ++i) list.Append(Make(row)).Object().name = std::to_string(i);
    }
    static std::string Shown(const ScrollList& list) {
        std::string names;
        for (const ListItem* item : list.Items()) names += item->Object().ActiveSelf() ? item->Object().name : "";
        return names;
    }
    static Button& Buy(const ScrollList& list, int row) { return list.Item(row)->Object().Get<Button>("Buy"); }
};

TEST_F(ScrollListTest, LaysRowsOutAlongItsAxis) {
    struct Case {
        const char *words, *row;
        Vector2 first, second;
    };
    // The window spans -300 to 300 and -200 to 200. The first row's centre lies half a row below
    // the top, at 200 - 50 = 150, and with spacing 10 the second is at 150 - 100 - 10 = 40. In the
    // last case the sprites reach from -30 to 50 and from -60 to 0, so the row is 60 high and is
    // shifted by -10 to be centred.
    const Case cases[] = {
        {"", kRow, {0, 150}, {0, 50}},
        {"spacing=10 align=start", kRow, {-100, 150}, {-100, 40}},
        {"direction=reverse align=end", kRow, {100, -150}, {100, -50}},
        {"orientation=horizontal align=start", kRow, {-100, 150}, {300, 150}},
        {"orientation=horizontal direction=reverse", kRow, {100, 0}, {-300, 0}},
        {"", "Row item 400x100 itemAnchor=upper-left", {-200, 200}, {-200, 100}},
        {"", "Row item 400x100 scale=0.5", {0, 175}, {0, 125}},
        {"",
         "Row item\n  A sprite 80x20 at=10,-10\n  B sprite 80x20 at=10,-50\n  C sprite off",
         {-10, 200},
         {-10, 140}},
    };
    for (const auto& [words, row, first, second] : cases) {
        const ScrollList& list = MakeList(std::string("600x400 ") + words, 2, row);
        EXPECT_EQ(list.Get("Mover/0").Position().XY(), first) << words << row;
        EXPECT_EQ(list.Get("Mover/1").Position().XY(), second) << words << row;
    }
}

TEST_F(ScrollListTest, ShowsOnlyTheRowsInItsWindow) {
    ScrollList& list = MakeList("400x400 off", 10);
    EXPECT_EQ(list.UnviewableLength(), 600);
    // Position 0.25 is 150 of 600, so the window covers 150 to 550 and cuts through rows 1 and 5.
    // Positions outside 0 to 1 are kept as well: 2 scrolls past the last row.
    const std::pair<float, const char*> cases[] = {{0, "0123"}, {0.25f, "12345"}, {1, "6789"}, {-0.5f, "0"}, {2, ""}};
    for (const auto& [position, shown] : cases) {
        list.SetScrollPosition(position);
        // The first position is set while the list is still inactive and must hold once it is
        // shown.
        list.Object().SetActive(true);
        RunFor(1);
        EXPECT_EQ(Shown(list), shown);
        EXPECT_EQ(list.ScrollPosition(), position);
    }

    // Row 8 begins at 800, but scrolling to an item stops at the end, 600.
    list.ScrollToItem(8, 0);
    EXPECT_EQ(list.ScrollPosition(), 1);
    list.ScrollToItem(3, 1, Easing::Linear);
    RunFor(0.5);
    // Row 3 begins at 300 of 600, position 0.5. Halfway there from 1 is 0.75.
    EXPECT_NEAR(list.ScrollPosition(), 0.75, 0.01);
    RunFor(0.5);
    EXPECT_EQ(Shown(list), "3456");
    Fill(list, 5);
    // More rows change the share that a position stands for, but the rows in view must stay.
    EXPECT_EQ(Shown(list), "3456");
}

TEST_F(ScrollListTest, WhenAllFitsOnlyCodeMovesIt) {
    ScrollList& list = MakeList("400x400", 1);
    list.SetScrollPosition(1);
    // Code can put the single row against the lower edge, at -200 + 50. A drag brings it back to
    // the start.
    EXPECT_EQ(list.Get("Mover/0").Position().y, -150);
    Finger::Drag(list, {0, 100});
    EXPECT_EQ(list.Get("Mover/0").Position().y, 150);
    list.ScrollTo(10 / list.UnviewableLength(), 0);
    EXPECT_EQ(list.ScrollPosition(), 0);
}

TEST_F(ScrollListTest, ADragOnARowsButtonScrollsInsteadOfTapping) {
    ScrollList& list = MakeList("400x400", 10);
    std::vector<PointerEvent> lifts;
    Buy(list, 1).onInput.Add([&](const POINTER_INFO& pointer) {
        if (pointer.IsLift()) lifts.push_back(pointer.event);
    });
    Finger::Tap(Buy(list, 1));
    Finger::Drag(Buy(list, 1), {0, 300});
    RunFor(1);
    // Both lifts reach the button, but the one that ends a drag arrives as RELEASE, so it does not
    // count as a tap.
    EXPECT_THAT(lifts, ElementsAre(PointerEvent::TAP, PointerEvent::RELEASE));
    EXPECT_NEAR(list.ScrollPosition(), 0.5, 0.001);

    list.touchScroll = false;
    Finger::Drag(list, {0, 100});
    EXPECT_NEAR(list.ScrollPosition(), 0.5, 0.001);
}

TEST_F(ScrollListTest, RunsOutAfterAFlingAndComesBackFromPastAnEnd) {
    ScrollList& list = MakeList("400x400", 10);
    Finger::Press(list);
    Finger::MoveBy({0, -200}, 5);
    EXPECT_LT(list.ScrollPosition(), 0);
    // Past the end the list follows the finger by less than the full 200, and after the lift it
    // returns to 0.
    EXPECT_GT(list.ScrollPosition(), -200.f / 600);
    Finger::Lift();
    RunFor(1);
    EXPECT_EQ(list.ScrollPosition(), 0);

    Finger::Press(list);
    Finger::MoveBy({0, 200}, 3);
    Finger::Lift();
    RunFor(3);
    // The finger alone covers 200 of 600; the rest is the run after the fling.
    EXPECT_EQ(list.ScrollPosition(), 1);

    InputQueue::TurnWheel(3);
    Step();
    // From the end, where rows 6 to 9 show, the wheel goes back by 300.
    EXPECT_EQ(Shown(list), "3456");
}

TEST_F(ScrollListTest, NewRowsDoNotInheritTheFlingOfTheOld) {
    ScrollList& list = MakeList("400x400", 10);
    Finger::Press(list);
    Finger::MoveBy({0, 120}, 4);
    Finger::Lift();
    list.Clear(RemovedRow::Destroy);
    Fill(list, 10);
    RunFor(1);
    EXPECT_EQ(list.ScrollPosition(), 0);
}

TEST_F(ScrollListTest, ARowThatIsTakenOutCanServeAgain) {
    ScrollList& list = MakeList("400x400", 5);
    ListItem& row = *list.Item(1);
    Button& buy = Buy(list, 1);
    row.itemData = 7;
    int bought = 0;
    buy.OnTap([&](const POINTER_INFO& pointer) { bought = std::any_cast<int>(pointer.target->Row()->itemData); });

    list.Remove(row, RemovedRow::Keep);
    EXPECT_EQ(Shown(list), "0234");
    // A row that is kept after removal still has the clipping of its old list, until another list
    // takes it in.
    EXPECT_EQ(buy.ClipRect(), (Rect{-200, -200, 400, 400}));

    MakeList("400x100 at=400,0", 0).Append(row);
    EXPECT_EQ(buy.ClipRect(), (Rect{200, -50, 400, 100}));
    Finger::Tap(buy);
    EXPECT_EQ(bought, 7);
}

TEST_F(ScrollListTest, AListThatLeftARowMayTakeThatRow) {
    ScrollList& outer = MakeList("400x400", 1, "Row item 400x100\n  Inner list 200x100");
    ListItem& row = *outer.Item(0);
    ScrollList& inner = row.Object().Get<ScrollList>("Inner");
    // The inner list has to leave the row first, or the row would become a child of its own
    // descendant.
    inner.Object().SetParent(nullptr);
    inner.Append(row);
    EXPECT_EQ(inner.Row(), nullptr);
    EXPECT_EQ(row.ClippingRect()->Size(), (Vector2{200, 100}));
}

TEST_F(ScrollListTest, ClosesUpBehindDestroyedRows) {
    ScrollList& list = MakeList("400x400", 6);
    list.Item(0)->Object().DestroyImmediate();
    // The count drops at once, while the remaining rows move up with the next step.
    EXPECT_EQ(list.Count(), 5);
    Step();
    EXPECT_EQ(Shown(list), "1234");

    const Ref<ListItem> row = list.Item(0);
    // Destroys the row while its own button is still handling the tap.
    Buy(list, 0).OnTap([&] { list.Clear(RemovedRow::Destroy); });
    Finger::Tap(Buy(list, 0));
    EXPECT_EQ(list.Count() + list.Mover().ChildCount(), 0);
    EXPECT_FALSE(row);
}

TEST_F(ScrollListTest, RowsMakeRoomWithAnEasing) {
    ScrollList& list = MakeList("400x400 easing=linear easingSeconds=1", 2);
    list.RemoveAt(0, RemovedRow::Destroy, RowMotion::Eased);
    RunFor(0.5);
    // The row moves from 50 to 150 within one second, so it is at 100 after half of it.
    EXPECT_NEAR(list.Get("Mover/1").Position().y, 100, 0.1);
    RunFor(0.6);
    EXPECT_EQ(list.Get("Mover/1").Position().y, 150);
}

// Something other than a sprite that has a size and can be clipped. It stores the rectangle it was
// given, for the test to compare.
struct Painted : Component, Clippable {
    Bounds UnclippedBounds() const override { return {{}, {50, 300, 0}}; }
    void UpdateClipping(const Rect& world) override { clip = world; }

    std::optional<Rect> clip;
};

TEST_F(ScrollListTest, ARescanMeasuresAndClipsWhatWasAdded) {
    ScrollList& list = MakeList("400x400", 1, "Row item\n  Frame sprite 400x100");
    Step();
    ListItem& row = *list.Item(0);
    const Sprite& icon = Make("Icon sprite 10x200", &row.Object()).Get<Sprite>("");
    const Painted& painted = row.Object().AddComponent<Painted>();
    list.UpdateCamera();
    // The row was measured before the icon and the painted part were added, so its length stays
    // 100 and the icon has no clipping yet.
    EXPECT_EQ(list.ContentLength(), 100);
    EXPECT_FALSE(icon.ClipRect());

    row.Rescan();
    list.Object().localPosition.x = 200;
    Step();
    // The tallest part now decides: 300 from Painted, against 200 and 100 from the sprites.
    EXPECT_EQ(list.ContentLength(), 300);
    EXPECT_EQ(icon.ClipRect(), (Rect{0, -200, 400, 400}));
    EXPECT_EQ(painted.clip, icon.ClipRect());

    row.Release(icon.Object());
    // A size set by hand replaces the measured one, so Painted no longer counts.
    row.SetItemSize({400, 70});
    list.UpdateCamera();
    EXPECT_EQ(list.ContentLength(), 70);
    EXPECT_FALSE(icon.ClipRect());
}

TEST_F(ScrollListTest, SnapsToRowsAndGetsTheDragsAcrossAnInnerList) {
    ScrollList& pages = MakeList("400x400 orientation=horizontal snap", 3, "Page item\n  Lines list 400x400");
    ScrollList& lines = pages.Get<ScrollList>("Mover/0/Lines");
    Fill(lines, 10);
    std::string snaps;
    pages.onSnap.Add([&](ListItem& page) { snaps += page.Object().name; });

    Finger::Drag(Buy(lines, 1), {0, 60});
    // Pages are 400 wide. A drag of 100 falls back to page 0, one of 250 goes on to page 1.
    for (const float pixels : {-100, -250}) {
        Finger::Drag(Buy(lines, 2), {pixels, 0});
        RunFor(1);
    }
    EXPECT_NEAR(lines.ScrollPosition(), 0.1, 0.001);
    EXPECT_EQ(Shown(pages), "1");

    pages.blockInputWhileEasing = true;
    pages.ScrollToItem(2, 1, Easing::OutBack);
    // The target counts as snapped as soon as the motion begins, while onSnap reports it later.
    EXPECT_EQ(pages.SnappedItem(), pages.Item(2));
    Finger::PressAt(Pixel(0, 0));
    // Input is blocked during the easing, so this drag may not turn the list away from page 2.
    Finger::MoveBy({200, 0}, 5);
    Finger::Lift();
    RunFor(1);
    EXPECT_EQ(snaps, "012");
}

struct Chooser : Component {
    void Methods(MethodList& method) override {
        method("OnSelect", [this] { ++selections; });
    }

    int selections = 0;
};

TEST_F(ScrollListTest, SelectsOnlyRowsThatAreButtons) {
    ScrollList& list = MakeList("400x400 methodTarget=. methodToInvokeOnSelect=OnSelect", 2, "Row itembutton 400x80");
    const Chooser& chooser = list.Object().AddComponent<Chooser>();
    // Naming starts again at 0, so the third row shares its name with the first. Only the third
    // has a Buy button, and tapping that selects nothing.
    Fill(list, 1);
    for (const char* path : {"Mover/0", "Mover/1", "Mover/0/Buy"}) Finger::Tap(list.Get(path));
    EXPECT_EQ(chooser.selections, 2);
    EXPECT_EQ(list.SelectedItem(), list.Item(1));
    // Selecting the second row has cleared the mark on the first.
    EXPECT_FALSE(list.Get<ListButton>("Mover/0").selected);
}

TEST_F(ScrollListTest, KeepsItsIndicatorInformed) {
    float length = -1, position = -1;
    // Set before the list is made, so the indicator also hears of the rows as they are added.
    ui.updateIndicator = [&](ScrollList& list) { length = list.UnviewableLength(); };
    ScrollList& list = MakeList("400x400 customIndicator", 5);
    list.onScroll.Add([&] { position = list.ScrollPosition(); });
    list.SetScrollPosition(0.5f);
    // Five rows of 100 exceed the window of 400 by 100.
    EXPECT_EQ(std::pair(length, position), std::pair(100.f, 0.5f));
    list.Clear(RemovedRow::Keep);
    // Clearing reports both the new length and the return to position 0.
    EXPECT_EQ(std::pair(length, position), std::pair(0.f, 0.f));
}

}  // namespace
}  // namespace gh
