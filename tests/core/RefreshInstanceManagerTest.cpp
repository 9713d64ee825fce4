/*
 * Drives the static timer manager by hand and records which callbacks run. Each timer has a number
 * or a text as its key, a due time in one of three zones, and a type that decides whether it fires
 * on a tick or waits for a flush. Callbacks append their mark to one string, so a comparison
 * checks both their number and their order.
 */
#include "core/RefreshInstanceManager.h"

#include "app/Game.h"
#include "core/ServerClockTest.h"
#include "engine/base/Time.h"

namespace gh {
namespace {

using Timers = RefreshInstanceManager;
using enum Timers::RefreshType;
using enum Timers::RefreshTimeZone;

class RefreshInstanceManagerTest : public ServerClockTest {
protected:
    RefreshInstanceManagerTest() { SetUtc("2024-01-10 12:00:00"); }

    Timers::RefreshCallback Noting(std::string mark) {
        return [this, mark](const Timers::Timer&) { calls_ += mark; };
    }
    // Reading also empties the record, so each check sees just the calls made since the last one.
    std::string TakeCalls() { return std::exchange(calls_, {}); }
    std::string Tick() {
        Timers::UpdateManager();
        return TakeCalls();
    }

private:
    std::string calls_;
};

TEST_F(RefreshInstanceManagerTest, FiresOnceWhenItsOwnClockReachesIt) {
    // The three stamps are the same instant, one second ahead: noon UTC is 21:00 in Seoul and
    // 04:00 in Los Angeles.
    Timers::AddInstance("utc", Stamp("2024-01-10 12:00:01"), Noting("u"), AllTime, UtcTime);
    Timers::AddInstance("server", Stamp("2024-01-10 21:00:01"), Noting("s"), AllTime, ServerTime);
    Timers::AddInstance(1, Stamp("2024-01-10 04:00:01"), Noting("l"), AllTime, LocalTime);
    EXPECT_EQ(Tick(), "");
    Time::SkipRealtime(1);
    Game::IntervalGameLoopTime = 0.5f;
    EXPECT_EQ(Tick(), "");
    EXPECT_EQ(Tick(), "lus");
    EXPECT_EQ(Tick() + Tick(), "");
    // A timer that has fired stays registered, though it does not fire again.
    EXPECT_TRUE(Timers::HaveRefreshInstance(1));
    Timers::Clear();
    EXPECT_FALSE(Timers::HaveRefreshInstance("utc"));
}

TEST_F(RefreshInstanceManagerTest, DueTimerWaitsForItsMoment) {
    // In battle a due NonePopup timer is held back like the other two types; the change to
    // PLAY_STATE below lets it fire on a tick without a flush.
    Game::GameState = Game::BATTLE_STATE;
    for (const auto type : {SceneMove, PopupOpen, NonePopup}) {
        Timers::AddInstance("waits", 0, Noting("w"), type, UtcTime);
        Timers::AddInstance("ended", 0, Noting("e"), type, UtcTime);
        EXPECT_EQ(Tick(), "");
        EXPECT_TRUE(Timers::NeedRefreshInstance("waits"));
        EXPECT_FALSE(Timers::IsFlushed(type));
        Timers::GetInstance("ended")->EndAction();
        // Flushing another type, even AllTime, does not release the held timers.
        Timers::FlushInstance(AllTime);
        EXPECT_EQ(TakeCalls(), "");
        Timers::FlushInstance(type);
        EXPECT_EQ(Tick(), "w");
        EXPECT_TRUE(Timers::IsFlushed(type));
        // The flush drops an ended timer without calling it, which frees its key for the next
        // round.
        EXPECT_FALSE(Timers::HaveRefreshInstance("ended"));
    }
    Game::GameState = Game::PLAY_STATE;
    Timers::UpdateInstance("waits", 0, Noting("v"), NonePopup, UtcTime);
    EXPECT_EQ(Tick(), "v");
}

TEST_F(RefreshInstanceManagerTest, RequestCallsBackOnlyByNumber) {
    Timers::AddInstance(1, 0, Noting("number"), SceneMove, UtcTime);
    Timers::AddInstance("1", 0, Noting("text"), SceneMove, UtcTime);
    Tick();
    // Both timers are due and held here. Requesting settles both, so the type counts as flushed,
    // but the one with a text key is not called.
    Timers::RequestInstance(1);
    Timers::RequestInstance("1");
    EXPECT_EQ(TakeCalls(), "number");
    EXPECT_TRUE(Timers::IsFlushed(SceneMove));
}

TEST_F(RefreshInstanceManagerTest, CallbackMayReplaceItsOwnTimerAndReviveAnEndedOne) {
    Timers::AddInstance("revived", 0, Noting("old"), AllTime, UtcTime);
    Timers::GetInstance("revived")->EndAction();
    // This changes the set of timers while the manager is calling one of them. The last
    // registration under a key wins, so "n" replaces "unused", and both new timers wait for the
    // next tick.
    const auto replace = [this](const Timers::Timer& timer) {
        Timers::UpdateInstance("revived", 0, Noting("r"), AllTime, UtcTime);
        Timers::UpdateInstance(timer->strID, 0, Noting("unused"), AllTime, UtcTime);
        Timers::AddInstance(timer->strID, 0, Noting("n"), AllTime, UtcTime);
    };
    Timers::AddInstance("ticker", 0, replace, AllTime, UtcTime);
    EXPECT_EQ(Tick(), "");
    EXPECT_EQ(Tick(), "rn");
}

}  // namespace
}  // namespace gh
