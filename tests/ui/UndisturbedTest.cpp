#include "ui/Undisturbed.h"

#include "engine/base/Time.h"
#include "engine/device/Application.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "support/GameTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

class UndisturbedTest : public GameTest {
protected:
    // The seconds until it holds, or 100.
    static double Wait(auto&& next, double limit = 100) {
        const double start = Time::ExactGameTime();
        while (!next() && Time::ExactGameTime() - start < limit) Step();
        return std::min(Time::ExactGameTime() - start, limit);
    }
};

TEST_F(UndisturbedTest, WhoReadsHoldsItUpAndHasAMomentToStopIt) {
    const struct {
        const char* reading;
        void (*begin)();
        void (*end)();
    } cases[] = {
        {"something is held", [] { InputQueue::Press({3, 3}); }, [] { InputQueue::Lift(); }},
        {"a popup is open", [] { GameUI::OpenMessagePopup("News", "Read me."); }, [] { Game::PopSubGameState(); }}};
    for (const auto& [reading, begin, end] : cases) {
        for (const float seconds : {0.f, 3.f}) {
            SCOPED_TRACE(Format("{0}, {1} s", reading, seconds));
            EXPECT_NEAR(Wait(Undisturbed(seconds)), seconds, 0.1);
            for (const auto& touch : {+[] { Finger::TapAt({3, 3}); }, +[] { Finger::Back(); }}) {
                touch();
                EXPECT_NEAR(Wait(Undisturbed(seconds)), std::max(seconds, 1.f), 0.1)
                    << "somebody was there just before";
                RunFor(1);
            }
            begin();
            Step();
            GameUI::DelayedAction(end, 5);
            EXPECT_NEAR(Wait(Undisturbed(seconds)), 5 + std::max(seconds, 1.f), 0.1);
        }
    }
}

TEST_F(UndisturbedTest, WhoClosesTheChatByTheBackKeyOrComesBackToTheWindowHasAMomentToStopIt) {
    const auto comeBack = [] {
        Application::SetPaused(true);
        Application::SetPaused(false);
    };
    for (void (*act)() : {+[] { InputQueue::PressBackKey(); }, +comeBack}) {
        GameUI::DelayedAction(act, 2.5f);
        EXPECT_NEAR(Wait(Undisturbed(3)), 3.5, 0.1);
        RunFor(1);
    }
}

TEST_F(UndisturbedTest, OnTheTerminalEachEnterLetsOneThingGoOn) {
    Undisturbed::AwaitEnter();
    EXPECT_EQ(Wait(Undisturbed(0)), 100);
    EXPECT_EQ(Wait(Undisturbed(0, nullptr, [] { return false; })), 0) << "nobody wants it any more";
    Step();
    EXPECT_FALSE(Undisturbed::LetOneGoOn()) << "what comes later has not been read";
    Undisturbed waiting(0);
    EXPECT_EQ(Wait(waiting), 100);
    EXPECT_TRUE(Undisturbed::LetOneGoOn());
    EXPECT_NEAR(Wait(waiting), 1, 0.1);
    EXPECT_EQ(Wait(Undisturbed(0)), 100);
}

}  // namespace
}  // namespace gh
