/*
 * Scrolls a list of numbers by finger and by code, then checks which rows are on screen and where
 * the list comes to rest. Tests pass an inactive prototype row and numbered entries to Init before
 * they drag or jump. Rows write their number on their button, so the screen's texts tell which
 * entries are shown.
 */
#include "ui/widgets/UIInfinityScrollList.h"

#include "WidgetTest.h"
#include "engine/controls/Button.h"

namespace gh {
namespace {

using testing::ElementsAre;

class NumberRow : public UIInfinityScrollItem {
public:
    void UpdateUI() override {
        UIInfinityScrollItem::UpdateUI();
        if (const int* number = data.As<int>()) Get<Button>("").SetText(std::to_string(*number));
    }
};

class UIInfinityScrollListTest : public WidgetTest {
protected:
    UIInfinityScrollListTest() { row.AddComponent<NumberRow>(); }

    static UIInfinityScrollList::Entries Numbers(int count) {
        UIInfinityScrollList::Entries entries;
        for (int number = 0; number < count; ++number) entries.emplace_back(std::make_shared<int>(number));
        return entries;
    }
    float Offset() const { return list.Get("Mover").localPosition.y; }
    void DragBy(float pixels) {
        Finger::PressAt(Finger::PointOf(list));
        Finger::MoveBy({0, pixels});
        Finger::Lift();
    }

    GameObject& row = Show("Row off UIInfinityListItem 380x90 \"?\"");
    // A row takes 90 + 10 = 100 units, so three rows fill 3 * 100 - 10 = 290, exactly the view's
    // height.
    UIInfinityScrollList& list =
        Show("List UIInfinityScrollList viewArea=400x290 itemSize=400x90 itemSpacing=10 maxItemCount=3")
            .Get<UIInfinityScrollList>("");
};

TEST_F(UIInfinityScrollListTest, ADragOnAButtonScrollsAndATapClicks) {
    list.Init(row, Numbers(20));
    std::vector<int> tapped;
    for (UIInfinityScrollItem* item : list.GetList()) {
        // real_index is read at the tap, not captured here, because a row can show another entry
        // after scrolling.
        item->Get<Button>("").OnTap([&tapped, item] { tapped.push_back(item->real_index); });
    }
    DragBy(300);
    EXPECT_THAT(ScreenTexts(), ElementsAre("3", "4", "5"));
    Tap("5");
    EXPECT_THAT(tapped, ElementsAre(5));
}

TEST_F(UIInfinityScrollListTest, ComesBackFromBeyondItsEnds) {
    list.Init(row, Numbers(4));
    DragBy(-200);
    EXPECT_LT(Offset(), -35);
    RunFor(0.4);
    EXPECT_EQ(Offset(), 0);

    // Four rows are 390 long and the view is 290, which gives that end. The drags add up: the
    // first rests 20 past it, the second starts from there and must come back.
    const std::pair<float, float> cases[] = {{120, 120}, {100, 100}};  // The end is at 100.
    for (const auto& [drag, rest] : cases) {
        DragBy(drag);
        RunFor(0.4);
        EXPECT_NEAR(Offset(), rest, 0.01);
    }
}

TEST_F(UIInfinityScrollListTest, JumpsAnyDistanceAndKeepsItsPositionForNewEntries) {
    list.Init(row, Numbers(500));
    list.ScrollPositionImmeditely(1);
    Step();
    EXPECT_THAT(ScreenTexts(), ElementsAre("497", "498", "499"));
    list.UpdateScroll(Numbers(10));
    Step();
    EXPECT_THAT(ScreenTexts(), ElementsAre("7", "8", "9"));

    int emptied = 0;
    list.SetEmptyCallback([&] { ++emptied; });
    list.UpdateScroll({});
    EXPECT_EQ(emptied, 1);
    EXPECT_THAT(ScreenTexts(), ElementsAre("7", "8", "9"));
}

TEST_F(UIInfinityScrollListTest, MakesOneSetOfRowsAndStandsStillWithFewEntries) {
    list.UpdateScroll(Numbers(5));
    list.Init(row, Numbers(20));
    list.Init(row, Numbers(2), true);
    EXPECT_EQ(list.GetList().size(), 1);
    Step(5);
    EXPECT_EQ(list.Get("Mover").ChildCount(), 5);
    // Two rows are only 190 long in a view of 290, so a drag must leave the offset at 0.
    DragBy(100);
    EXPECT_EQ(Offset(), 0);
    EXPECT_THAT(ScreenTexts(), ElementsAre("0", "1"));
}

}  // namespace
}  // namespace gh
