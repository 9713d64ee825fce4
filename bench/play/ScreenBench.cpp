#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <map>
#include <numeric>
#include <optional>
#include <ranges>
#include <span>

#include "app/PopupTable.h"
#include "engine/device/Screen.h"
#include "engine/display/Window.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "features/parties/PartyDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/requests/BossBattleRequests.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "support/PopupOpener.h"
#include "support/StageTest.h"
#include "support/Times.h"
#include "ui/PopupState.h"

// What the player's window takes of the processor at 1920x1080.
namespace gh {
namespace {

// The time of this thread: what a frame takes on a machine with nothing else to do.
double ProcessorMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

// Shows every frame of the run in a window like the player's, though on no display, and notes what each has taken.
class Watcher {
public:
    std::vector<double> times;

    Watcher() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        Screen::SetSize(1920, 1080);
        window_ = Window::Open("Glimmerhold");
        unsetenv("SDL_VIDEODRIVER");
        AddFrameHook(FramePhase::End, [this] { Show(); });
    }

private:
    void Show() {
        window_->TakeEvents();
        window_->Show();
        const double now = ProcessorMilliseconds();
        times.push_back(now - std::exchange(lastEnd_, now));
    }

    std::unique_ptr<Window> window_;
    double lastEnd_ = ProcessorMilliseconds();
};

// Goals at sixty frames a second: a full screen on which hardly anything moves takes less than 5 percent of a core, and
// the village, in which heroes and pets stroll, less than 25.
void WatchedScreen(benchmark::State& state, SUB_GAME_STATE popup) {
    PopupOpener player;
    Watcher watcher;
    if (popup != SUB_GAME_STATE::SUB_GAME_STATE_MAX) player.Open(popup);
    for (int frame = 0; frame < Times(300); ++frame) StepFrame();
    const std::clock_t start = std::clock();
    for (auto _ : state) StepFrame();
    const double seconds = static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    state.counters["percent_of_core"] = {seconds * 60 * 100, benchmark::Counter::kAvgIterations};
}
void ForAWhile(benchmark::internal::Benchmark* screen) {
    screen->Iterations(Times(900))->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(WatchedScreen, HeroHall, SUB_GAME_STATE::HERO_PUB_UI_POPUP_STATE)->Apply(ForAWhile);
BENCHMARK_CAPTURE(WatchedScreen, Party, SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE)->Apply(ForAWhile);
BENCHMARK_CAPTURE(WatchedScreen, Map, SUB_GAME_STATE::WORLD_MAP_UI_POPUP_STATE)->Apply(ForAWhile);
BENCHMARK_CAPTURE(WatchedScreen, Village, SUB_GAME_STATE::SUB_GAME_STATE_MAX)->Apply(ForAWhile);

// From the tap that opens a screen until it stands still. Goal: no frame over 16 ms. Each screen opens twice, in runs
// that begin with empty caches, and counts with its better time, as the machine stalls now one frame, now another.
void WorstFrameOfATour(benchmark::State& state) {
    std::vector<SUB_GAME_STATE> ids = PopupTable::IdsWithClass();
    std::erase(ids, SUB_GAME_STATE::BATTLE_CONTINUE);  // It loads a battle first.
    ids.resize(Times(ids.size()));
    std::map<SUB_GAME_STATE, double> worst;
    for (auto _ : state) {
        for (int round = 0; round < 2; ++round) {
            PopupOpener player;
            Watcher watcher;
            StepFrame();  // The first picture reads the signs, and belongs to FromTitleToVillage.
            for (const SUB_GAME_STATE id : ids) {
                watcher.times.clear();
                player.Open(id);
                const double time = std::ranges::max(watcher.times);
                worst[id] = round == 0 ? time : std::min(worst[id], time);
                player.Close();
            }
        }
    }
    std::string slow;
    for (const auto& [id, time] : worst) {
        if (time > 16) slow += Format(" {0}", Game::GetSubGSO(id)->PrefabName());
    }
    state.counters["worst_ms"] = std::ranges::max(worst | std::views::values);
    state.counters["screens"] = static_cast<double>(worst.size());
    state.SetLabel("over the goal:" + slow);
}
BENCHMARK(WorstFrameOfATour)->Iterations(1)->Unit(benchmark::kSecond);

class BossFight : public StageTest {
public:
    BossFight() : StageTest("seasoned") {
        Send<QFReqBossMatchBossList>();
        Choose(240101);
        BattleInfo::CurrentBossRaidItem = BossRaidInfo::Instance().GetRaidItem(1);
        BossRaidUIPopupState::BossIndex = 1;
        watcher_.emplace();
        const JSONObject abilities = PartyDB::Instance().partySet.CurParty().GetPartyAbilityInfo();
        Begin(StartRequest::Of<QFReqBattleStartBoss>(240101, false, abilities));
        AwaitBattle();
        PlayByItself();
    }
    static bool IsOn() { return TheBattle().state != BATTLE_STATE::JUDGE; }
    const std::vector<double>& FrameTimes() const { return watcher_->times; }

private:
    std::optional<Watcher> watcher_;  // From before the battle opens.

    void TestBody() override {}
};

std::vector<double> FrameTimesOfABossFight() {
    constexpr int kTwoMinutes = 120 * 60;
    const BossFight fight;
    for (int frame = 0; frame <= Times(kTwoMinutes) && fight.IsOn(); ++frame) StepFrame();
    return fight.FrameTimes();
}

// Goal: none over 16 ms, but for the first, in which the window opens. Fought twice, like a battle in WholeBattleBench.
void WorstFrameOfABossFight(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<double> times = FrameTimesOfABossFight();
        const std::vector<double> again = FrameTimesOfABossFight();
        if (again.size() != times.size()) return state.SkipWithError("the two fights differ");
        std::ranges::transform(times, again, times.begin(), std::ranges::min);
        state.counters["frames"] = static_cast<double>(times.size());
        state.counters["worst_ms"] = std::ranges::max(std::span(times).subspan(1));
        state.counters["mean_ms"] = std::reduce(times.begin(), times.end()) / std::ssize(times);
    }
}
BENCHMARK(WorstFrameOfABossFight)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace gh
