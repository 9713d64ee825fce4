#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "app/PopupTable.h"
#include "engine/device/Screen.h"
#include "engine/display/Window.h"
#include "engine/scene/Frame.h"
#include "features/parties/PartyDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/requests/BossBattleRequests.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "support/PopupOpener.h"
#include "support/StageTest.h"

// What the window's loop takes of the processor at 1920x1080, in the processor's time.
namespace gh {
namespace {

double ProcessorMilliseconds() {
    return 1000 * static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
}

// A window as the player's, though no display shows it.
class Watcher {
public:
    Watcher() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        Screen::SetSize(1920, 1080);
        window_ = Window::Open("Glimmerhold");
        unsetenv("SDL_VIDEODRIVER");
    }

    // Answers how long the frame took, with what was done before it.
    double Watch(const std::function<void()>& deed = [] {}) {
        const double start = ProcessorMilliseconds();
        window_->TakeEvents();
        deed();
        StepFrame();
        window_->Show();
        return ProcessorMilliseconds() - start;
    }

private:
    std::unique_ptr<Window> window_;
};

// Goals at sixty frames a second: a full screen on which hardly anything moves takes less than 5 percent of a core, and
// the village, in which heroes and pets stroll, less than 25.
void WatchedScreen(benchmark::State& state, SUB_GAME_STATE popup) {
    constexpr int kSecond = 60;
    PopupOpener player;
    Watcher watcher;
    if (popup != SUB_GAME_STATE::SUB_GAME_STATE_MAX) player.Open(popup);
    for (int frame = 0; frame < 5 * kSecond; ++frame) watcher.Watch();
    double milliseconds = 0;
    for (auto _ : state) milliseconds += watcher.Watch();
    state.counters["percent_of_core"] = {milliseconds * kSecond / 10, benchmark::Counter::kAvgIterations};
}
BENCHMARK_CAPTURE(WatchedScreen, HeroHall, SUB_GAME_STATE::HERO_PUB_UI_POPUP_STATE)
    ->Iterations(600)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WatchedScreen, Party, SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE)
    ->Iterations(600)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WatchedScreen, Map, SUB_GAME_STATE::WORLD_MAP_UI_POPUP_STATE)
    ->Iterations(600)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WatchedScreen, Village, SUB_GAME_STATE::SUB_GAME_STATE_MAX)
    ->Iterations(1800)
    ->Unit(benchmark::kMillisecond);

// The same frames twice: each counts with its better time, as the machine stalls now one, now another.
template <class FrameTimes>
void TellWorstFrame(benchmark::State& state, const FrameTimes& frameTimes) {
    for (auto _ : state) {
        std::vector<double> times = frameTimes();
        const std::vector<double> again = frameTimes();
        if (again.size() != times.size()) return state.SkipWithError("the two runs differ");
        std::ranges::transform(times, again, times.begin(), std::ranges::min);
        std::ranges::sort(times, std::greater());
        state.counters["worst_ms"] = times[0];
        state.counters["tenth_ms"] = times[9];
        state.counters["frames"] = static_cast<double>(times.size());
    }
}

// Goal: none over 16 ms.
void WorstFrameOfATour(benchmark::State& state) {
    PopupOpener player;
    Watcher watcher;
    TellWorstFrame(state, [&] {
        std::vector<double> times;
        for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) {
            player.Open(id);
            for (int frame = 0; frame < 10; ++frame) times.push_back(watcher.Watch());
            if (getenv("NAMES")) fprintf(stderr, "%d %.1f %.1f\n", int(id), times[times.size() - 10], times.back());
            player.Close();
        }
        return times;
    });
}
BENCHMARK(WorstFrameOfATour)->Iterations(1)->Unit(benchmark::kSecond);

class BossFight : public StageTest {
public:
    BossFight() : StageTest("seasoned") {
        Send<QFReqBossMatchBossList>();
        Choose(240101);
        BattleInfo::CurrentBossRaidItem = BossRaidInfo::Instance().GetRaidItem(1);
        BossRaidUIPopupState::BossIndex = 1;
        const JSONObject abilities = PartyDB::Instance().partySet.CurParty().GetPartyAbilityInfo();
        Begin(StartRequest::Of<QFReqBattleStartBoss>(240101, false, abilities));
        AwaitBattle();
        PlayByItself();
    }
    static bool IsOn() { return TheBattle().state != BATTLE_STATE::JUDGE; }

private:
    void TestBody() override {}
};

// Goal: none over 16 ms.
void WorstFrameOfABossFight(benchmark::State& state) {
    TellWorstFrame(state, [] {
        std::vector<double> times;
        BossFight fight;
        Watcher watcher;
        while (fight.IsOn()) times.push_back(watcher.Watch());
        return times;
    });
}
BENCHMARK(WorstFrameOfABossFight)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace gh
