/*
 * Checks the small key language of clips: what value a key line gives at a moment, what remains
 * once a clip ends or is cut short, and which lines are refused. Some keys write to the object's
 * own fields, such as localPosition, and others to its pose, which is laid over them. Code that
 * reads a pose from a running player first calls TakePose to bring it up to date.
 */
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Error.h"
#include "engine/controls/Sprite.h"
#include "engine/view/Camera.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using KeyTrackTest = EngineTest;

TEST_F(KeyTrackTest, KeysGiveTheValueOfEachMomentAndTheLastOneStays) {
    using Reading = float (*)(const GameObject&);
    // Each reading fetches one number from the finished scene, so a single loop can compare
    // positions, colours and switches alike.
    const Reading x = [](const GameObject& root) { return root.localPosition.x; };
    const Reading fade = [](const GameObject& root) {
        root.Get<Animation>("").TakePose();
        return root.Get("A b").pose.tint.a;
    };
    // The clip lasts 1 s and is read at 0, at 0.25 and after its end. The sign > moves evenly,
    // while ~ eases: 0.25 becomes 3*0.0625 - 2*0.015625 = 0.15625, and 64 times that is 10. Keys
    // without times are spread evenly, so the second of five falls on 0.25. Switches such as shown
    // do not blend but wait for their key, and two numbers for at leave z at 5.
    const struct {
        std::string keys;
        Reading read;
        std::array<float, 3> atStartQuarterAndEnd;
    } cases[] = {
        {":x=0>100", x, {0, 25, 100}},
        {":x=0~64", x, {0, 10, 64}},
        {":at=0,0>10,0>30,0>60,0>100,0", x, {0, 10, 100}},
        {":x=7@0.5>9@75%", x, {7, 7, 9}},
        {":at=1,1>2,2", [](const GameObject& root) { return root.localPosition.z; }, {5, 5, 5}},
        {":scale=1>3", [](const GameObject& root) { return root.localScale.y; }, {1, 1.5, 3}},
        {":turn=0,10,0>0,50,0", [](const GameObject& root) { return root.Rotation().EulerAngles().y; }, {10, 20, 50}},
        {":fov=20>16", [](const GameObject& root) { return root.Get<Camera>("").fieldOfView; }, {20, 19, 16}},
        {"\"A b:color=#000000>#FF0000\"",
         [](const GameObject& root) { return root.Get<Sprite>("A b").color.r; },
         {0, 0.25, 1}},
        {":shown=0>1@0.3",
         [](const GameObject& root) -> float { return root.Get<Sprite>("A b").IsShown(); },
         {0, 0, 1}},
        {"\"A b:active=1>0\"", [](const GameObject& root) -> float { return root.Get("A b").ActiveSelf(); }, {1, 1, 0}},
        {"\"A b:fadeIn@0..0.5\" \"A b:fadeOut@0.9..1\"", fade, {0, 0.5, 0}},
        {"fromLeft", x, {0, 0, 0}},
    };
    for (const auto& [keys, read, expected] : cases) {
        GameObject& root = Make("Root z=5 camera clip Go 1 auto " + keys + "\n \"A b\" sprite");
        EXPECT_NEAR(read(root), expected[0], 0.01) << keys;
        Step(15);
        EXPECT_NEAR(read(root), expected[1], 0.01) << keys;
        Step(60);
        EXPECT_NEAR(read(root), expected[2], 0.01) << keys;
    }
}

TEST_F(KeyTrackTest, AClipThatIsCutShortTakesItsPosesBack) {
    GameObject& root = Make("Root clip Go 1 auto :move=0,0>0,60 :y=0>60 clip Other 1 clip Leave 0.1 :active=1>0");
    Animation& player = root.Get<Animation>("");
    Step(30);
    // Cutting Go short at half time takes back the pose it laid on through move, but
    // localPosition, which y wrote directly, stays at 30.
    player.Play("Other");
    EXPECT_EQ(root.pose.move.y, 0);
    EXPECT_NEAR(root.localPosition.y, 30, 0.01);

    // Here Go runs to its end before Leave starts, so its pose remains, even after Leave has
    // switched the object off.
    player.Play("Go");
    player.PlayQueued("Leave");
    RunFor(2);
    EXPECT_EQ(root.pose.move.y, 60);
    EXPECT_EQ(root.localPosition.y, 60);
    EXPECT_FALSE(root.ActiveSelf());
}

TEST_F(KeyTrackTest, AFigureLiesWhereItFellUntilItsNextAnimation) {
    GameObject& root = Make("Wolf skeleton die 0.5 auto fall skeleton idle 1 loop bob");
    auto& figure = root.Get<SkeletonAnimation>("");
    // One second is twice the length of die, so the spin read here is what stays after the end. It
    // goes back to 0 only when idle takes over.
    RunFor(1);
    figure.TakePose();
    EXPECT_GT(root.pose.spin, 80);
    figure.SetAnimation(0, "idle", true);
    Step();
    figure.TakePose();
    EXPECT_EQ(root.pose.spin, 0);
}

TEST_F(KeyTrackTest, RefusesKeysThatMakeNoSense) {
    // Among them are a key without a value, a time past the clip's end, times that run backwards
    // and a span whose end lies before its start.
    for (const std::string keys :
         {":wobble=1", ":x=", ":x=1>", ":x=1@2", ":x=1@0.5>2@0.2", "pop@0.8..0.2", "Child:wobble"}) {
        EXPECT_THROW(Make("Root clip Go 1 " + keys), FormatError) << keys;
    }
}

}  // namespace
}  // namespace gh
