/*
 * Runs routines on a Host component and reads their order from the text they add to its story.
 * StartRoutine() runs a routine up to its first real wait, and each Step() then carries it on; the
 * tests rely on this to count frames. They cover clocks, nesting, the ways in which a routine
 * ends, errors, and the timers and calls by name that go through Methods().
 */
#include "engine/scene/Routine.h"

#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/scene/Frame.h"
#include "engine/scene/MethodList.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Host : public Component {
public:
    // Makes methods callable by name, with or without an argument; a name not listed here is
    // refused, as "Sing" is below.
    void Methods(MethodList& method) override {
        method("Tick", [this] { story += "t"; });
        method("Say", &Host::Say);
        method("Count", &Host::Count);
    }
    void Say(std::string_view text) { story += text; }
    void Count(int number) { story += std::to_string(number); }

    Routine SayTwice(std::string text) {
        story += text;
        co_await NextFrame();
        story += text;
    }

    std::string story;
};

class RoutineTest : public EngineTest {
protected:
    template <class Wait>
    int FramesFor(Wait wait) {
        const RoutineHandle routine = host->StartRoutine([wait]() -> Routine { co_await wait; });
        int frames = 0;
        // The limit of 100 ends the count for a wait that does not finish, so a result of 100
        // means "still waiting".
        for (; routine.IsRunning() && frames < 100; ++frames) Step();
        return frames;
    }

    Ref<Host> host = GameObject::Create("Host").AddComponent<Host>();
};

TEST_F(RoutineTest, WaitsCountTheRightClock) {
    // A step is a sixtieth of a second, so half a second takes 30. At double speed 0.1 seconds of
    // game time pass in 3 frames, while the real clock still needs 6.
    EXPECT_EQ(FramesFor(Seconds(0.5f)), 30);
    EXPECT_EQ(FramesFor(Seconds(0)), 1);
    Time::SetTimeScale(2);
    EXPECT_EQ(FramesFor(Seconds(0.1f)), 3);
    EXPECT_EQ(FramesFor(RealSeconds(0.1f)), 6);
    Time::SetTimeScale(0);
    // With the time scale at 0 the game clock stands still, though waiting for the next frame
    // still works.
    EXPECT_EQ(FramesFor(Seconds(0.1f)), 100);
    EXPECT_EQ(FramesFor(NextFrame()), 1);
}

TEST_F(RoutineTest, ConditionsAndInnerRoutinesCostNoExtraFrame) {
    const auto open = std::make_shared<bool>(true);
    host->StartRoutine([this, open]() -> Routine {
        // The condition already holds and the next routine is empty, so both pass at once and the
        // first "a" is said within StartRoutine().
        co_await Until([open] { return *open; });
        co_await Routine();
        co_await host->SayTwice("a");
        *open = false;
        co_await Until([open] { return *open; });
        host->story += "b";
    });
    EXPECT_EQ(host->story, "a");
    Step();
    // The inner routine ended in this step and its caller went on in the same one, or the flag
    // would still be true.
    EXPECT_FALSE(*open);
    Step(3);
    EXPECT_EQ(host->story, "aa");

    *open = true;
    Step();
    EXPECT_EQ(host->story, "aab");
    // The finished routine has released its captured copies of the pointer.
    EXPECT_EQ(open.use_count(), 1);
}

TEST_F(RoutineTest, StoppingAllEndsTheCallersButNotWhatIsStartedAfter) {
    const auto failureHook = [this]() -> Routine {
        // This runs inside the caller's own start, so it stops "other" and the caller too. The
        // running code still goes on to its next wait, and SayTwice("base"), begun after the stop,
        // says both its words. Nothing that waits for it resumes.
        host->StopAllRoutines();
        host->story += "[goes on]";
        co_await host->SayTwice("base");
        host->story += "[hook resumed]";
    };
    host->StartRoutine(host->SayTwice("other"));
    const RoutineHandle caller = host->StartRoutine([&]() -> Routine {
        co_await failureHook();
        host->story += "[caller resumed]";
    });

    Step(3);

    // "other" appears once because its second half was stopped.
    EXPECT_EQ(host->story, "other[goes on]basebase");
    EXPECT_FALSE(caller.IsRunning());
}

TEST_F(RoutineTest, WhatEndsARoutineAndWhatDoesNot) {
    // Disabling the component leaves its routine running, but hiding the object ends it, even when
    // the object is shown again before the next frame.
    const struct {
        const char* name;
        std::function<void(Host&, RoutineHandle)> act;
        bool goesOn;
    } cases[] = {
        {"its handle", [](Host&, RoutineHandle handle) { handle.Stop(); }, false},
        {"its name", [](Host& h, RoutineHandle) { h.StopRoutines("mine"); }, false},
        {"another name", [](Host& h, RoutineHandle) { h.StopRoutines("theirs"); }, true},
        {"disabling", [](Host& h, RoutineHandle) { h.SetEnabled(false); }, true},
        {"hiding", [](Host& h, RoutineHandle) { h.Object().SetActive(false), h.Object().SetActive(true); }, false},
        {"destroying", [](Host& h, RoutineHandle) { h.DestroyComponentImmediate(); }, false},
    };
    for (const auto& [name, act, goesOn] : cases) {
        bool resumed = false;
        Host& own = GameObject::Create("Own").AddComponent<Host>();
        const auto routine = [&]() -> Routine {
            co_await NextFrame();
            resumed = true;
        };
        act(own, own.StartRoutine(routine, "mine"));
        Step(2);
        EXPECT_EQ(resumed, goesOn) << name;
    }
}

TEST_F(RoutineTest, AMemberRoutineOnAnotherHostOutlastsHidingButNotItsComponent) {
    Host& guest = GameObject::Create("Guest").AddComponent<Host>();
    // The routine belongs to the guest but runs on the host, so hiding the guest does not stop it.
    host->StartRoutine(guest.SayTwice("a"));
    guest.Object().SetActive(false);
    Step();
    EXPECT_EQ(guest.story, "aa");

    const RoutineHandle waiting = host->StartRoutine(guest.SayTwice("b"));
    // This one is not started until its object is gone; starting it then yields a handle that is
    // not running.
    Routine notStarted = guest.SayTwice("c");
    guest.Object().DestroyImmediate();
    EXPECT_FALSE(waiting.IsRunning());
    Step();
    EXPECT_FALSE(host->StartRoutine(std::move(notStarted)).IsRunning());
}

TEST_F(RoutineTest, TheRoutineOfAnyReferableObjectEndsWithIt) {
    struct Counter : Referable {
        int frames = 0;
        Routine Count() {
            // The condition reads a member through `this`, so it must not be asked again once the
            // counter is deleted.
            co_await Until([this] { return ++frames > 9; });
        }
    };
    auto counter = std::make_unique<Counter>();
    const RoutineHandle counting = host->StartRoutine(counter->Count());
    counter.reset();
    Step();
    EXPECT_FALSE(counting.IsRunning());
}

TEST_F(RoutineTest, AnErrorEndsTheRoutineAndThoseThatWaitForIt) {
    const RoutineHandle failing = host->StartRoutine([]() -> Routine {
        co_await NextFrame();
        throw Error("broken");
    });
    host->StartRoutine([&]() -> Routine {
        // The failure passes to whoever waits, so "resumed" is not said, yet it is reported once.
        // The unrelated routine started below finishes normally.
        co_await failing;
        host->story += "resumed";
    });
    host->StartRoutine(host->SayTwice("a"));

    Step(2);

    EXPECT_EQ(host->story, "aa");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("broken")));
}

TEST_F(RoutineTest, CallsMethodsByName) {
    EXPECT_TRUE(host->Object().SendMessage("Say", "hello "));
    // The float 7 arrives as the whole number 7, and a missing argument as 0, hence the "70" at
    // the end.
    EXPECT_TRUE(host->CallMethod("Count", 7.f));
    EXPECT_TRUE(host->CallMethod("Count"));
    EXPECT_FALSE(host->CallMethod("Sing"));
    EXPECT_EQ(host->story, "hello 70");
}

TEST_F(RoutineTest, TimersKeepTheirBeatAndDropWhatALongFrameSwallowed) {
    // A delay of 0 still waits for a frame. Within two seconds Tick comes at 0, 1 and 2, with
    // Count at 1.5 in between: "tt0t".
    host->InvokeRepeating("Tick", 0, 1);
    host->Invoke("Count", 1.5f);
    EXPECT_EQ(host->story, "");
    RunFor(2);
    EXPECT_EQ(host->story, "tt0t");
    EXPECT_FALSE(host->IsInvoking("Count"));

    // Ten seconds pass in one frame, but the missed ticks are not made up: this frame and the next
    // add a single "t".
    StepFrame(10);
    Step();
    EXPECT_EQ(host->story, "tt0tt");

    host->CancelInvoke("Tick");
    RunFor(2);
    EXPECT_EQ(host->story, "tt0tt");
}

TEST(Random, RepeatsWithItsSeedAndFollowsAScript) {
    Random::Seed(5489);
    // A seed set by hand outlasts this call; otherwise the number below would change from run to
    // run.
    Random::SeedFromClock();
    EXPECT_EQ(Random::Int(0, 1000), 814);
    EXPECT_EQ(Random::Int(4, 4), 4);

    // Scripted numbers are held to the range asked for: the upper end is excluded, so 99 becomes
    // 4.
    Random::Script({2, 99, 0.25});
    EXPECT_EQ(Random::Int(0, 5), 2);
    EXPECT_EQ(Random::Int(0, 5), 4);
    EXPECT_EQ(Random::Real(0, 1), 0.25f);
}

}  // namespace
}  // namespace gh
