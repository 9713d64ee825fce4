#include <benchmark/benchmark.h>

#include <ctime>

#include "app/SceneLoadState.h"
#include "engine/device/Application.h"
#include "engine/display/Painter.h"
#include "engine/input/Finger.h"
#include "engine/scene/Frame.h"
#include "lobby/PlayState.h"
#include "play/Pace.h"
#include "standin/StandInAccounts.h"
#include "support/StartupTest.h"
#include "support/Times.h"

namespace gh {
namespace {

class Newcomer : public StartupTest {
public:
    explicit Newcomer(std::string_view account) {
        servers->game.WithAccounts([&](StandInAccounts& accounts) { accounts.ChooseStartingPoint(account); });
        RunToTitle();
        painter_.Paint();
        Tap(kTouch);
        seconds = 2 * Application::FrameSeconds();
    }

    static bool IsAtPlay() {
        return PlayState::IsPlaying() && !SceneLoadState::IsLoading() && !Finger::ReachableControls().empty();
    }

    // As in the window: every frame is drawn, and waits for its time unless the server is being asked. The work is
    // counted in the processor's time, that of the servers included.
    void ShowFrame() {
        const std::clock_t start = std::clock();
        Game::isFirstStarting = false;  // Without the opening flight.
        StepFrame(lastFrame_);
        painter_.Paint();
        const double worked = static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
        lastFrame_ = Walk::IsAskingServer() ? worked : std::max(worked, Application::FrameSeconds());
        seconds += lastFrame_;
    }

    double seconds = 0;  // Since the finger came down.

private:
    void TestBody() override {}

    Painter painter_;
    double lastFrame_ = kFrameSeconds;
};

// From the touch on the title to a village that takes touches, the opening clip apart. Goal: under 1000 ms.
void FromTitleToVillage(benchmark::State& state, std::string_view account) {
    double frames = 0;
    for (auto _ : state) {
        Newcomer player(account);
        for (; !player.IsAtPlay(); ++frames) {
            if (player.seconds > 60) return state.SkipWithError("the village is not reached");
            player.ShowFrame();
        }
        state.SetIterationTime(player.seconds);
    }
    state.counters["frames"] = {frames, benchmark::Counter::kAvgIterations};
}
BENCHMARK_CAPTURE(FromTitleToVillage, novice, "novice")
    ->UseManualTime()
    ->Iterations(Times(5))
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FromTitleToVillage, seasoned, "seasoned")
    ->UseManualTime()
    ->Iterations(Times(5))
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
