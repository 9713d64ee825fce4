/*
 * Plays described skeletons on numbered tracks and checks entries, queued animations, listeners,
 * skins and bones. The fixture builds one hero whose Model has a looping idle and an attack with
 * two events, and a Spark that follows the hand. Time moves only through the step calls, so the
 * frame counts are exact. Setting an animation replaces what the track plays, whereas adding one
 * queues it.
 */
#include "engine/animation/SkeletonAnimation.h"

#include "engine/animation/BoneFollower.h"
#include "engine/base/Missing.h"
#include "engine/scene/Frame.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class SkeletonAnimationTest : public EngineTest {
protected:
    // Has to stay the first member, as the two references below are taken from it. Model is turned
    // half round, so the hand at x 30 lies to the left of the hero.
    GameObject& hero = Make(R"(
Hero at=100,0
  Model   turn=0,180,0 skeleton skins=plain,gold skin=plain bone=hand,30,50
    +     skeleton idle 1 loop auto
    +     skeleton attack 0.5 dash(7)@0.1 hit(Row_start())@0.5
  Spark   follower of=../Model bone=hand
)");
    SkeletonAnimation& skeleton = hero.Get<SkeletonAnimation>("Model");
    Component& listener = hero.AddComponent<Component>();
    std::vector<std::string> heard;
};

TEST_F(SkeletonAnimationTest, AnEntryIsCompleteFromItsFirstEnd) {
    // The idle entry lasts 60 frames and loops. It counts as complete from the end of its first
    // pass, although it goes on playing.
    Step(59);
    EXPECT_FALSE(skeleton.Current(0)->IsComplete());
    Step(5);
    EXPECT_TRUE(skeleton.Current(0)->IsComplete());

    skeleton.AddListener(listener, [&](const AnimationEvent& event) {
        heard.push_back(event.name + " " + event.text + " " + std::to_string(event.IntValue()));
    });
    EXPECT_FALSE(skeleton.SetAnimation(0, "attack", false)->IsComplete());
    RunFor(2);
    EXPECT_EQ(skeleton.Current(0)->Name(), "attack");
    EXPECT_TRUE(skeleton.Current(0)->IsComplete());
    // The text of an event may hold brackets of its own, as Row_start() does. Text that is no
    // number reads as 0.
    EXPECT_THAT(heard, ElementsAre("dash 7 7", "hit Row_start() 0"));
}

TEST_F(SkeletonAnimationTest, AQueuedEntryStartsAfterTheOneBeforeAndItsDelay) {
    // A queued entry waits for the end of a clip that does not loop and then for its delay: 0.5 s
    // and 0.25 s make 45 frames. Behind a loop, a delay of 0 waits for the end of the pass, while
    // 0.1 s is counted from the loop's start and cuts in after 6 frames. On an empty track only
    // the delay counts.
    const struct {
        const char* before;
        bool loops;
        float delay;
        int frames;
    } cases[] = {
        {"attack", false, 0, 30},  {"attack", false, 0.25f, 45}, {"attack", true, 0, 30},
        {"attack", true, 0.1f, 6}, {nullptr, false, 0.5f, 30},   {nullptr, false, 0, 0},
    };
    for (const auto& [before, loops, delay, expected] : cases) {
        skeleton.ClearTrack(1);
        if (before) skeleton.SetAnimation(1, before, loops);
        skeleton.AddAnimation(1, "idle", true, delay);
        int frames = 0;
        for (; frames < 100 && !(skeleton.Current(1) && skeleton.Current(1)->Name() == "idle"); ++frames) Step();
        EXPECT_EQ(frames, expected) << delay;
    }
}

TEST_F(SkeletonAnimationTest, AListenerHearsOnceAndMayInterrupt) {
    // Destroying the hero has to come last, because skeleton and listener refer to parts of it.
    const std::function<void()> interruptions[] = {
        [&] { skeleton.ClearTrack(0); },
        [&] { skeleton.SetAnimation(0, "idle", true); },
        [&] { skeleton.RemoveListener(listener); },
        [&] { hero.DestroyImmediate(); },
    };
    for (const auto& interrupt : interruptions) {
        heard.clear();
        skeleton.AddListener(listener, [&](const AnimationEvent&) { heard.push_back("the replaced listener"); });
        // A component has one listener at a time, so this one replaces the one above. Both its
        // captures and the event are still used after the interruption, and so must outlive the
        // removal of the listener and even of the skeleton.
        skeleton.AddListener(listener, [&](const AnimationEvent& event) {
            interrupt();
            heard.push_back(event.name);
        });
        skeleton.SetAnimation(0, "attack", false);
        // This one frame spans both dash at 0.1 and hit at 0.5, so hit would be heard if the
        // interruption did not take hold at once.
        StepFrame(0.6);
        EXPECT_THAT(heard, ElementsAre("dash"));
    }
}

TEST_F(SkeletonAnimationTest, UnknownNamesChangeNothing) {
    EXPECT_TRUE(skeleton.SetSkin("gold"));
    EXPECT_FALSE(skeleton.SetSkin("lead"));
    EXPECT_EQ(skeleton.SetAnimation(0, "fly", false), nullptr);
    EXPECT_EQ(skeleton.Skin(), "gold");
    EXPECT_EQ(skeleton.Current(0)->Name(), "idle");
    // The animation is listed ahead of the skin although the skin was asked for first, so the
    // notes do not come in the order of the requests.
    EXPECT_THAT(Missing::Take(), ElementsAre("Hero/Model: animation fly", "Hero/Model: skin lead"));
}

TEST_F(SkeletonAnimationTest, AFollowerStaysOnItsBone) {
    auto& follower = hero.Get<BoneFollower>("Spark");
    follower.TakePlace();
    // The half turn puts the hand at 100 - 30 = 70. Flipping mirrors it once more, to 100 + 30 =
    // 130.
    EXPECT_LT(Distance(follower.Object().Position(), {70, 50}), 0.01f);
    skeleton.flipX = true;
    follower.TakePlace();
    EXPECT_LT(Distance(follower.Object().Position(), {130, 50}), 0.01f);

    EXPECT_FALSE(follower.Follow(&skeleton, "tail"));
    EXPECT_TRUE(follower.Follow(&skeleton, "hand"));
    // The follower outlives its skeleton here, so it has to let go of the bone by itself while the
    // frames run on.
    skeleton.Object().DestroyImmediate();
    Step(2);
    EXPECT_FALSE(follower.HasBone());
}

}  // namespace
}  // namespace gh
