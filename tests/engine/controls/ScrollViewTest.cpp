#include "engine/controls/ScrollView.h"

#include "engine/controls/Button.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

class ScrollViewTest : public ControlsTest {
protected:
    ScrollView& view = Make(R"(
        Heroes      scrollview 400x400 content=Content
          Content   rect 400x1000 anchor=upper-center pivot=upper-center
            Row     at=0,-300 rect 400x100 anchor=upper-center button 400x100)")
                           .Get<ScrollView>("");
    LayoutRect& content = *view.content;
    Button& row = view.Get<Button>("Content/Row");
};

TEST_F(ScrollViewTest, DrawsBackOnlyAPlacePastTheEnds) {
    const std::pair<float, float> cases[] = {{123.4f, 123.4f}, {600, 600}, {900, 600}, {-80, 0}};
    for (const auto& [written, resting] : cases) {
        content.SetAnchoredPosition({0, written});
        EXPECT_EQ(content.AnchoredPosition().y, written);
        RunFor(1);
        EXPECT_NEAR(content.AnchoredPosition().y, resting, 0.001);
    }

    view.movement = ScrollMovement::Clamped;
    content.SetAnchoredPosition({0, 500});
    content.SetSize({400, 100});
    Step();
    EXPECT_EQ(content.AnchoredPosition().y, 0);
}

TEST_F(ScrollViewTest, ADragGoesToTheViewAsWellAsToTheButton) {
    bool dragged = false;
    row.onInput.Add([&](const POINTER_INFO& pointer) { dragged |= pointer.event == PointerEvent::DRAG; });
    row.OnTap([] { FAIL() << "no tap"; });
    Finger::Drag(row, {30, 150});
    RunFor(1);
    EXPECT_TRUE(dragged);
    EXPECT_EQ(content.AnchoredPosition().x, 0);
    EXPECT_NEAR(content.AnchoredPosition().y, 150, 0.01);

    view.SetEnabled(false);
    Finger::Drag(row, {0, 100});
    EXPECT_NEAR(content.AnchoredPosition().y, 150, 0.01);
}

TEST_F(ScrollViewTest, ContentFollowsItsAnchorAndIsMasked) {
    view.View().SetSize({400, 200});
    EXPECT_EQ(row.Object().Position().y, -200);
    EXPECT_EQ(Finger::Look(row).obstacle, "is scrolled out of view");
    Finger::Tap(row, Finger::Scroll::IntoView);
    EXPECT_EQ(row.Object().Position().y, 0);
}

TEST_F(ScrollViewTest, MovesAlongItsOwnAxesAndKeepsToItsEndsUnlessUnrestricted) {
    view.Object().SetActive(false);
    const struct {
        const char* words;
        Vector2 drag, resting;
    } cases[] = {
        {"horizontal vertical=false", {-150, 40}, {-150, 0}},         {"horizontal vertical=false", {150, 0}, {0, 0}},
        {"horizontal vertical=false", {-600, 0}, {-300, 0}},          {"horizontal", {-100, 80}, {-100, 80}},
        {"horizontal movement=unrestricted", {150, -60}, {150, -60}},
    };
    for (const auto& [words, drag, resting] : cases) {
        GameObject& map = Make(std::string("Map scrollview 400x400 content=Content ") + words +
                               "\n  Content rect 700x700 anchor=upper-left pivot=upper-left");
        Finger::Drag(map, drag);
        RunFor(1);
        EXPECT_LT((map.Get<LayoutRect>("Content").AnchoredPosition() - resting).Length(), 0.01f) << words;
        map.DestroyImmediate();
    }
}

}  // namespace
}  // namespace gh
