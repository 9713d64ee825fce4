/*
 * Checks how option choices are laid out and selected, first through the list popup and then on a
 * bare grid component. The popup tests fill a list with numbered choices, find them by their text
 * and record each selection callback. The grid test places its items by hand, so it can compare
 * exact positions.
 */
#include "player/screens/OptionListPopupState.h"
#include "player/screens/Option_ToggleListItemNormal.h"
#include "player/screens/QFGrid_Option.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using namespace testing;

class OptionGridsTest : public GameTest {
protected:
    // The default of -1 matches none of the numbers, which count from 0, so the list opens without
    // a chosen item.
    std::vector<Option_ToggleListItemNormal*> Open(int count, int32_t selected = -1) {
        OptionChoices choices{
            .selectData = {selected},
            .onSelect = [this](const OptionValue& value) { picked.push_back(value.number); },
            .getListText = [](const OptionValue& value) { return Format("No. {0}", value.number); },
        };
        for (int32_t number = 0; number < count; ++number) choices.data.push_back({number});
        OptionListPopupState::OnOpen(choices);
        RunFor(0.5);
        return Game::SubGameStateOBJECT()->RootObj()->GetComponentsInChildren<Option_ToggleListItemNormal>();
    }

    // Takes the number from each onSelect call, in order, so repeated calls for one choice show up
    // too.
    std::vector<int32_t> picked;
};

TEST_F(OptionGridsTest, TheListPutsItsChoicesInRowsOfThree) {
    EXPECT_THAT(Open(0), IsEmpty());
    const auto items = Open(7);
    // Stops here on a wrong count, since the checks below index into the items.
    ASSERT_THAT(items, SizeIs(7));
    const auto place = [&](int item) { return items[item]->Object().localPosition; };
    EXPECT_TRUE(place(2).y == place(0).y && place(2).x > place(1).x);
    EXPECT_TRUE(place(3).x == place(0).x && place(3).y < place(0).y);
    for (int number = 0; number < 7; ++number) EXPECT_TRUE(CanTap(Format("No. {0}", number)));
}

TEST_F(OptionGridsTest, OneChoiceIsOnAlsoWhenItIsTappedAgain) {
    const auto items = Open(3, 0);
    for (int tap = 0; tap < 2; ++tap) {
        Tap("No. 2");
        for (const auto* item : items) EXPECT_EQ(item->GetValue(), item == items[2]);
    }
    // The second tap neither switches the choice off nor is swallowed: onSelect runs again with
    // the same number.
    EXPECT_THAT(picked, ElementsAre(2, 2));
}

TEST_F(OptionGridsTest, TheGridComponentCentresItsColumns) {
    auto& grid = *Make("Grid QFGrid_Option itemWidthSize=600 itemHeightSize=80").GetComponent<QFGrid_Option>();
    grid.Init(3);
    for (int index = 0; index < 6; ++index) {
        GameObject& item = Make("Item toggle Option_ToggleListItemNormal");
        grid.AddItem(*item.GetComponent<Option_ToggleListItemNormal>(), index % 3, index / 3, 3, 2);
    }
    // Three columns share the width of 600, so their centres lie 200 apart at -200, 0 and 200. Two
    // rows of 80 stand on y = 0, which puts the upper centre at 120 and the lower at 40.
    EXPECT_EQ(grid.GetItem(0)->Object().localPosition, Vector3(-200, 120, -5));
    EXPECT_EQ(grid.GetItem(5)->Object().localPosition, Vector3(200, 40, -5));
    // An index outside 0 to 5 gives null.
    EXPECT_FALSE(grid.GetItem(-1) || grid.GetItem(6));

    grid.Destory();
    Step();
    EXPECT_EQ(grid.Object().ChildCount(), 0);
}

}  // namespace
}  // namespace gh
