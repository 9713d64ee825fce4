#include "WidgetTest.h"
#include "engine/controls/ListItemContainer.h"
#include "engine/controls/Sprite.h"
#include "ui/widgets/DelayedScrollListItem.h"
#include "ui/widgets/UISlider_Custom.h"

namespace gh {
namespace {

class ListWidgetsTest : public WidgetTest {
protected:
    static ScrollList& List(const std::string& text, int rows) {
        auto& list = Show("List list 300x300 " + text).Get<ScrollList>("");
        for (int i = 0; i < rows; ++i) list.Append(Show("Row item 100x100"));
        return list;
    }
};

TEST_F(ListWidgetsTest, TheSlidersKnobFollowsTheList) {
    const struct {
        std::string words;
        Vector2 place, knobAtStart;
    } cases[] = {
        {"", {144, 0}, {0, 122}},
        {"direction=reverse indicatorOffset=10,5", {154, 5}, {0, -122}},
        {"orientation=horizontal knobSize=40x12", {0, 144}, {-122, 0}},
        {"orientation=horizontal knobSize=40x12 direction=reverse", {0, 144}, {122, 0}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.words);
        ScrollList& list = List("customIndicator " + c.words, 5);
        const UISlider_Custom* slider = UISlider_Custom::AutomaticSliderOf(list);
        ASSERT_TRUE(slider);
        EXPECT_EQ(slider->Object().localPosition.XY(), c.place);
        EXPECT_EQ(slider->Get("knob").localPosition.XY(), c.knobAtStart);
        list.SetScrollPosition(1.5f);
        EXPECT_EQ(slider->Get("knob").localPosition.XY(), -c.knobAtStart);
    }
}

TEST_F(ListWidgetsTest, ASliderShowsOnlyWhileThereIsSomethingToScroll) {
    EXPECT_FALSE(UISlider_Custom::AutomaticSliderOf(List("customIndicator", 3)));

    ScrollList& list = List("customIndicator indicator=Bar\n  Bar at=170,0 BTSprite 8x100\n    knob BTSprite 8x20", 4);
    EXPECT_TRUE(list.Get("Bar").ActiveSelf());
    EXPECT_EQ(list.Get("Bar/knob").localPosition.y, 32);
    list.RemoveAt(0, RemovedRow::Destroy);
    EXPECT_FALSE(list.Get("Bar").ActiveSelf());
}

TEST_F(ListWidgetsTest, ADelayedRowGetsItsContentWhenItComesIntoView) {
    ScrollList& list = List("", 3);
    Ref<Sprite> content;
    const auto make = [&] { return &(content = Show("Content sprite 500x500").Get<Sprite>(""))->Object(); };
    list.Append(DelayedScrollListItem::Create("Late", 100, 80, make).GetItemContainer());
    Step();
    EXPECT_FALSE(content);

    list.SetScrollPosition(1);
    Step();
    ASSERT_TRUE(content);
    EXPECT_EQ(content->ClipRect(), list.ClipRect());
    EXPECT_EQ(list.ContentLength(), 380);
}

TEST_F(ListWidgetsTest, ACarouselRowShrinksAwayFromTheMiddle) {
    GameObject& mover = Show("Mover\n  Row item 100x100 UIListItemContainerScale itemsInView=4");
    for (const auto& [x, scale] : {std::pair{0.f, 1.f}, {-100, 0.75f}, {400, 0}}) {
        mover.localPosition.x = x;
        Step();
        EXPECT_EQ(mover.Get("Row").localScale, (Vector3{scale, scale, 1}));
    }
}

}  // namespace
}  // namespace gh
