/*
 * Drives Animation players frame by frame and checks which events fire, when clips start and end,
 * and what a player keeps to itself. Objects are built from one-line descriptions, and a Receiver
 * on the same object turns each event into a digit appended to marks, so one string shows both
 * number and order. A frame of kFrameSeconds is a sixtieth of a second, which makes 30 steps half
 * a second.
 */
#include "engine/animation/Animation.h"

#include "engine/base/Error.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/scene/Frame.h"
#include "engine/scene/MethodList.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Stands at the receiving end of clip events. An event names its method as text, so Mark can be
// reached only because Methods lists it under that name.
struct Receiver : Component {
    std::function<void(int)> onMark;

    void Mark(int number) { onMark(number); }
    void Methods(MethodList& method) override { method("Mark", &Receiver::Mark); }
};

class AnimationTest : public EngineTest {
protected:
    // The receiver joins after Make has returned, so even an event at time 0 of an auto clip has
    // to wait for the first step to be heard. The digit is recorded before the handler runs, which
    // lets a handler tell from marks how many events have come.
    Animation& Player(const std::string& words) {
        GameObject& object = Make("Panel " + words);
        object.AddComponent<Receiver>().onMark = [this](int number) {
            marks += std::to_string(number);
            if (handler) handler();
        };
        return *object.GetComponent<Animation>();
    }

    std::string marks;
    std::function<void()> handler;
};

TEST_F(AnimationTest, EventsFireOnceAPassInTheOrderOfTime) {
    // Events are described out of order on purpose. In the fifth case one frame of 0.25 s covers
    // two and a half passes of 0.1 s: 1 and 2 twice, then 1 again at 0.02 of the third pass,
    // giving 12121. A looping clip of no length must fire once a frame instead of spinning
    // forever.
    const struct {
        const char* clip;
        int frames;
        double frameSeconds;
        const char* marks;
        bool playing;
    } cases[] = {
        {"0.5 Mark(2)@0.5 Mark(1)@0", 29, kFrameSeconds, "1", true},
        {"0.5 Mark(2)@0.5 Mark(1)@0", 30, kFrameSeconds, "12", false},
        {"0.5 Mark(2)@0.5 Mark(1)@0.1", 1, 9, "12", false},
        {"0.5 loop Mark(1)@0.5", 90, kFrameSeconds, "111", true},
        {"0.1 loop Mark(2)@0.1 Mark(1)@0.02", 1, 0.25, "12121", true},
        {"0 Mark@0", 3, kFrameSeconds, "0", false},
        {"0 loop Mark(1)@0", 3, kFrameSeconds, "111", true},
    };
    for (const auto& test : cases) {
        Animation& player = Player(std::string("clip Open ") + test.clip + " auto");
        for (int frame = 0; frame < test.frames; ++frame) StepFrame(test.frameSeconds);
        EXPECT_EQ(std::exchange(marks, ""), test.marks) << test.clip;
        EXPECT_EQ(player.IsPlaying("Open"), test.playing) << test.clip;
        player.Object().DestroyImmediate();
    }
}

TEST_F(AnimationTest, AHandlerMayInterruptInAnyWay) {
    // Both events of A fall into the first frame of 0.2 s, and the interruption comes between
    // them. Stopping drops Mark(2). Playing A again gives 112, since the second frame runs the
    // whole clip anew. An event added at 0 lies behind the current time and stays unheard, and a
    // handler that throws costs only an error, not the next event.
    const std::pair<void (*)(Animation&), const char*> cases[] = {
        {[](Animation& player) { player.Stop(); }, "1"},
        {[](Animation& player) { player.Play("B"); }, "13"},
        {[](Animation& player) { player.Play("A"); }, "112"},
        {[](Animation& player) { player.RemoveClip("A"); }, "1"},
        {[](Animation& player) { player.RemoveClip("B"); }, "12"},
        {[](Animation& player) { player.DefaultState()->AddEvent({0, "Mark"}); }, "12"},
        {[](Animation& player) { player.Object().SetActive(false); }, "1"},
        {[](Animation& player) { player.Object().DestroyImmediate(); }, "1"},
        {[](Animation&) { throw Error("a broken handler"); }, "12"},
    };
    for (const auto& [interrupt, expected] : cases) {
        Animation& player = Player("clip B 0.1 Mark(3)@0.1 clip A 0.1 auto Mark(1)@0.05 Mark(2)@0.1");
        handler = [&] {
            // Acts on the first mark alone; otherwise the restarted A would be restarted at its
            // next mark too.
            if (marks.size() == 1) interrupt(player);
        };
        StepFrame(0.2);
        StepFrame(0.2);
        EXPECT_EQ(std::exchange(marks, ""), expected);
    }
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("a broken handler")));
}

TEST_F(AnimationTest, AQueuedClipPlaysOnlyOnceItStarts) {
    Animation& player = Player("clip A 0.5 clip B 0.5 clip Idle 0.5 loop");
    // The last A waits behind a looping Idle, which has no end, so it is still queued when Play is
    // called below.
    for (const char* name : {"A", "B", "Idle", "A"}) player.PlayQueued(name);
    EXPECT_FALSE(player.IsPlaying("B"));
    Step(30);
    EXPECT_TRUE(player.IsPlaying("B"));
    RunFor(3);
    EXPECT_TRUE(player.IsPlaying("Idle"));

    // Play empties the queue: B ends after 30 frames and the waiting A does not follow.
    player.Play("B");
    Step(30);
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(AnimationTest, FollowsTimeScaleSpeedAndItsSwitch) {
    Animation& player = Player("clip A 9 auto");
    const auto time = [&] { return player.State("A")->Time(); };
    // One second at time scale 2 and speed 0.25 moves the clip by 0.5 s.
    player.State("A")->speed = 0.25f;
    Time::SetTimeScale(2);
    Step(60);
    EXPECT_NEAR(time(), 0.5f, 1e-4);

    // Of these four spans only the second moves the clip, by 1 s times the speed 0.25, from 0.5 to
    // 0.75. The first has a time scale of 0, and in the third the player is disabled, which keeps
    // its place.
    Time::SetTimeScale(0);
    Step(60);
    player.SetIgnoreTimeScale(true);
    Step(60);
    player.SetEnabled(false);
    Step(60);
    player.SetEnabled(true);
    EXPECT_NEAR(time(), 0.75f, 1e-4);

    // Unlike the enabled switch, deactivating the object ends the clip, and an auto clip begins
    // again from 0.
    player.Object().SetActive(false);
    EXPECT_FALSE(player.IsPlaying());
    player.Object().SetActive(true);
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_EQ(time(), 0);
}

TEST_F(AnimationTest, BeginsAtATimeThatWasJustSet) {
    Animation& player = Player("clip Idle 0.5 loop Mark(1)@0.1 Mark(2)@0.4");
    // In a loop of 0.5 s, 0.8 means 0.3 into a pass. Nine frames lead on to 0.45, past the event
    // at 0.4 but short of the wrap, so only 2 is heard. The later Play has no freshly set time and
    // starts at 0.
    player.State("Idle")->SetTime(0.8f);
    player.CrossFade("Idle");
    Step(9);
    EXPECT_EQ(marks, "2");
    player.Play();
    EXPECT_EQ(player.State("Idle")->Time(), 0);
}

TEST_F(AnimationTest, WhatIsSetOnOnePlayerStaysWithIt) {
    Animation& player = Player("clip A 0.1 clip Idle 1 loop");
    Animation& copy = *player.Object().Instantiate().GetComponent<Animation>();
    // Both players share one clip until an event is added through a state; from then on that
    // player has a clip of its own, and the copy's stays without events.
    EXPECT_EQ(&copy.State("A")->Clip(), &player.State("A")->Clip());

    player.State("A")->AddEvent({0.1f, "Mark"});
    player.SetWrapMode(WrapMode::Loop);
    player.Play();
    Step(12);
    EXPECT_EQ(marks, "00");
    EXPECT_TRUE(copy.State("A")->Clip().Events().empty());

    // Default hands each state back the mode of its own clip, so Idle loops again because it was
    // described that way, while A does not.
    player.SetWrapMode(WrapMode::Default);
    EXPECT_EQ(player.State("A")->wrapMode, WrapMode::Default);
    EXPECT_EQ(player.State("Idle")->wrapMode, WrapMode::Loop);
}

TEST_F(AnimationTest, AMissingClipIsNotedAndChangesNothing) {
    Animation& player = Player("clip A 1 auto");
    EXPECT_FALSE(player.Play("Gone"));
    EXPECT_TRUE(player.IsPlaying("A"));
    EXPECT_THAT(Missing::Take(), ElementsAre("Panel: clip Gone"));
}

TEST_F(AnimationTest, RefusesBrokenDescriptions) {
    // In turn: no length, a negative one, an event past the end, an open bracket, an event without
    // a name, one without a time, and a time that is no number.
    for (const char* words : {"A", "A -1", "A 1 Late@2", "A 1 Open(3@1", "A 1 @1", "A 1 Event", "A 1 Event@soon"}) {
        EXPECT_THROW(Make(std::string("Panel clip ") + words), FormatError) << words;
    }
}

}  // namespace
}  // namespace gh
