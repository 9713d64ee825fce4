/*
 * Checks that a bar keeps its value as given while its drawn share stays between 0 and 1, with NaN
 * drawn as empty.
 */
#include "engine/controls/ProgressBar.h"

#include <cmath>

#include "support/ControlsTest.h"

namespace gh {
namespace {

using ProgressBarTest = ControlsTest;

TEST_F(ProgressBarTest, KeepsAnyValueAndDrawsOnlyWhatFits) {
    auto& bar = Make("Life bar value=0.25").Get<ProgressBar>("");
    EXPECT_EQ(bar.FilledShare(), 0.25f);
    for (const auto& [value, drawn] : {std::pair{1.5f, 1.f}, {-1.f, 0.f}, {INFINITY, 1.f}, {NAN, 0.f}}) {
        bar.value = value;
        Step();
        EXPECT_THAT(bar.value, testing::NanSensitiveFloatEq(value));
        EXPECT_EQ(bar.FilledShare(), drawn);
    }
}

TEST_F(ProgressBarTest, LetsTouchesThroughToTheButtonBehindIt) {
    // The bar lies in front and is larger than the button, so it would catch the touch if it took
    // any.
    const GameObject& hero = Make("Hero button 100x100\n  Life at=0,0,-1 bar 200x200");
    EXPECT_TRUE(Finger::Look(hero).point);
}

}  // namespace
}  // namespace gh
