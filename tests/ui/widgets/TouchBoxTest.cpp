#include "ui/widgets/TouchBox.h"

#include "WidgetTest.h"

namespace gh {
namespace {

Routine Present(TouchBox* box, std::string* told) {
    co_await box->Opened(2);
    *told = "open";
    co_await box->Touched();
    *told = "over";
}

TEST_F(WidgetTest, ATreasureBoxOpensAtTheFirstTouchThatFindsItWaiting) {
    auto& box = Show("Frame .touch-box").Get<TouchBox>("");
    std::string told;
    box.StartRoutine(Present(&box, &told));
    const auto touch = [&told] {
        Finger::TapAt({10, 10});
        RunFor(0.6);
        return told;
    };
    EXPECT_EQ(touch(), "");
    RunFor(0.5);
    EXPECT_TRUE(box.Get("Box/Icon_Box2").ActiveInHierarchy());
    EXPECT_FALSE(box.Get("Box/Icon_Box1").ActiveInHierarchy());
    EXPECT_EQ(touch(), "open");
    EXPECT_FALSE(box.Get("Box").ActiveInHierarchy());
    EXPECT_EQ(touch(), "open");
    RunFor(0.5);
    EXPECT_EQ(touch(), "over");
}

}  // namespace
}  // namespace gh
