/*
 * Moves, scales and fades through Tween and ScreenFade, and checks the values at chosen frames and
 * the calls at the end. Tweens belong to an object: a later tween of the same property replaces
 * the earlier one, and destroying the object ends them. The shared counter ends shows whether
 * completion was reported, since a tween that is replaced or stopped must not report it.
 */
#include "engine/animation/Tween.h"

#include "engine/animation/ScreenFade.h"
#include "engine/base/Time.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

class TweenTest : public EngineTest {
protected:
    GameObject& icon = GameObject::Create("Icon");
    int ends = 0;
    const std::function<void()> countEnd = [this] { ++ends; };
};

TEST_F(TweenTest, GrowsAfterItsDelayOvershootsAndLandsExactly) {
    Tween::Scale(icon, {}, {2, 2, 1},
                 {.duration = 0.5f, .delay = 0.25f, .easing = Easing::OutBack, .onComplete = countEnd});
    // Frame 14 is still within the delay of 15 frames, when the starting scale holds. At frame 30
    // the tween is half way, where OutBack gives 1 + 2.70158*(-0.125) + 1.70158*0.25 = 1.0877,
    // twice which is 2.1754. Frame 45 is the end and must give exactly 2.
    Step(14);
    EXPECT_EQ(icon.localScale, Vector3{});
    Step(16);
    EXPECT_NEAR(icon.localScale.x, 2.1754f, 1e-3);
    Step(15);
    EXPECT_EQ(icon.localScale, (Vector3{2, 2, 1}));
    Step(5);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, OnlyARealTimeTweenMovesWhileTheGameStandsStill) {
    float height = 0;
    Time::SetTimeScale(0);
    Tween::MoveTo(icon, {10, 0}, {});
    Tween::Value(icon, 100, 200, [&](float value) { height = value; },
                 {.easing = Easing::OutQuart, .ignoreTimeScale = true});
    Step(30);
    EXPECT_EQ(icon.localPosition, Vector3{});
    // Half a second is half of the default duration, and OutQuart gives 1 - 0.5^4 = 0.9375 of the
    // way from 100 to 200.
    EXPECT_NEAR(height, 193.75f, 1e-2);
}

TEST_F(TweenTest, ALaterTweenTakesOverAndCallbacksMayStartMore) {
    Tween::MoveTo(icon, {600, 0}, {.duration = 9, .onComplete = countEnd});
    Step(10);
    // Takes the position over from the long move, whose countEnd is then dropped. It lands in the
    // next frame, and the scaling its callback starts needs 6 of the 10 frames.
    Tween::MoveTo(icon, {0, 5}, {.duration = 0, .onComplete = [&] { Tween::ScaleTo(icon, {}, {.duration = 0.1f}); }});
    Step(10);
    EXPECT_EQ(icon.localPosition, (Vector3{0, 5}));
    EXPECT_EQ(icon.localScale, Vector3{});
    EXPECT_FALSE(Tween::IsRunning(icon));
    EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, EndsSilentlyWhenStoppedOrDestroyed) {
    // Stopping from within the last update still prevents onComplete.
    Tween::MoveTo(icon, {1, 0}, {.duration = 0, .onUpdate = [&] { Tween::StopAll(icon); }, .onComplete = countEnd});
    Step();
    // The icon dies inside the setter, so neither onUpdate nor onComplete may follow in that same
    // step.
    Tween::Value(icon, 0, 1, [&](float) { icon.DestroyImmediate(); }, {.onUpdate = countEnd, .onComplete = countEnd});
    RunFor(2);
    EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, TheScreenFadesInAfterItsDelay) {
    EXPECT_EQ(ScreenFade::Veil().a, 0);
    // In means that the veil clears: it stays black for 1 s, then fades over 2 s. Frame 120 is 1 s
    // into the fade, hence 0.5.
    ScreenFade::Start(Color::Black(), ScreenFade::Direction::In, 2, 1, countEnd);
    Step(30);
    EXPECT_EQ(ScreenFade::Veil(), Color::Black());
    Step(90);
    EXPECT_NEAR(ScreenFade::Veil().a, 0.5f, 1e-3);
    Step(70);
    EXPECT_EQ(ScreenFade::Veil().a, 0);
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace gh
