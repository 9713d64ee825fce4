#include <benchmark/benchmark.h>

#include <ctime>
#include <numeric>

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/squads/BattleLogManager.h"
#include "data/GameDBManager.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/text/Format.h"
#include "support/Allocations.h"
#include "support/BattleTest.h"
#include "support/StageTest.h"
#include "support/Times.h"

// Whole battles, on the fixtures of the tests. All times are the processor's.
namespace gh {
namespace {

double ProcessorSeconds() {
    return static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
}

// Five against five over three waves, with the sample's hits, cures, buffs and ailments, in full auto at the first
// speed.
class Skirmish : public BattleTest {
public:
    Skirmish() {
        const Fighters enemies = Side(20001, 900, 110);
        Arrange(Side(10001, 4000, 160), {enemies, enemies, enemies});
        // What the caches of other screens lack has been fetched in the village.
        for (GameDBManager::SendDBPacket({}); !QFNetwork::PacketQueue.empty(); GameDBManager::SendDBPacket({}))
            RunRequests();
    }

    void Open() {
        Load();
        Start();
        Battle::AutoBattleStart = AutoStartState::FullAuto;
    }
    static bool IsOn() { return TheBattle().battleResultState == BATTLE_RESULT_STATE::NONE; }
    static bool IsFighting() { return TheBattle().state == BATTLE_STATE::FIGHTING; }
    static bool IsInFirstWave() { return TheBattle().IsFirstWave(); }
    static bool IsWon() { return TheBattle().battleResultState == BATTLE_RESULT_STATE::WIN; }

    // Answers whether an action has begun.
    static bool StepOnce() {
        const bool wasIdle = TheBattle().logManager.IsFinished();
        Step();
        return wasIdle && !TheBattle().logManager.IsFinished();
    }

    // It changes when a skill is chosen or a turn comes due, when an action goes on to its next step, and when a hit, a
    // buff or a death lands.
    static auto Happenings() {
        const Battle& battle = TheBattle();
        const BattleLog* action = battle.logManager.GetCurLog();
        std::array<std::tuple<int32_t, size_t, BattleSquadSlot::STATUS_TYPE, bool, bool>, 18> units{};
        auto next = units.begin();
        for (const BattleSquadSlot* slot : battle.queries.Occupied()) {
            *next++ = {slot->HP_WITH_SHIELD(), slot->buffDish.buffs.size(), slot->STATUS(),
                       slot->buffDish.IsFinishUpdateBuffs(), slot->ADDED_ACTION_SPEED() >= BattleATB::ACTION_SPEED_MAX};
        }
        return std::tuple(battle.state, battle.ATB.choice.heroSel(), battle.ATB.choice.enemySel(),
                          battle.logManager.IsFinished(), action ? action->playST : BattleLog::PLAY_STATE::FINISH,
                          battle.queries.IsStartedBattleDamage(), battle.bundle.IsDuration_BE(EffectCategory::T),
                          units);
    }

private:
    void TestBody() override {}

    static Fighters Side(int32_t firstImage, int32_t hitPoints, int32_t attack) {
        const std::vector<int32_t> skills[] = {{101, 102}, {103, 109}, {105, 106}, {107, 112}, {110, 114}};
        Fighters side;
        for (int index = 0; index < std::ssize(skills); ++index) {
            side.push_back({.hp = hitPoints,
                            .atk = attack,
                            .def = 50,
                            .speed = 90 + 7 * index,
                            .place = 2 * index,
                            .row = {.img_id = firstImage + index,
                                    .attribute = 1 + index,
                                    .critical = 20,
                                    .normal_skill = 1 + index % 2,
                                    .active_skill_id_list = skills[index],
                                    .critical_bonus = 50}});
        }
        return side;
    }
};

// From the loading to the win, undrawn. Goals: 1,000 times as fast as it is played, and 5,800 actions in a second.
void WholeBattle(benchmark::State& state) {
    double played = 0, actions = 0;
    for (auto _ : state) {
        state.PauseTiming();
        std::optional<Skirmish> battle(std::in_place);
        state.ResumeTiming();

        const double start = Time::ExactRealtime();
        for (battle->Open(); battle->IsOn();) actions += battle->StepOnce();
        played += Time::ExactRealtime() - start;

        state.PauseTiming();
        if (!battle->IsWon()) state.SkipWithError("the heroes have lost");
        battle.reset();
        state.ResumeTiming();
    }
    state.counters["times_real_time"] = {played, benchmark::Counter::kIsRate};
    state.counters["actions_per_second"] = {actions, benchmark::Counter::kIsRate};
    state.counters["seconds_played"] = {played, benchmark::Counter::kAvgIterations};
}
BENCHMARK(WholeBattle)->Unit(benchmark::kMillisecond);

// Fails when a frame of the fight allocates in which no action starts or lands, and no request is under way.
void QuietFramesOfABattle(benchmark::State& state) {
    int quiet = 0, allocating = 0;
    for (auto _ : state) {
        Skirmish battle;
        for (battle.Open(); battle.IsInFirstWave();) battle.StepOnce();  // There the pools fill.
        for (bool wasQuiet = false; battle.IsOn();) {
            const auto before = battle.Happenings();
            const size_t allocations = AllocationCount();
            battle.StepOnce();
            const bool isQuiet = battle.Happenings() == before && battle.IsFighting() && QFNetwork::PacketQueue.empty();
            if (!std::exchange(wasQuiet, isQuiet) || !isQuiet) continue;  // What a frame begins takes hold in the next.
            ++quiet;
            allocating += AllocationCount() != allocations;
        }
    }
    state.counters["quiet_frames"] = quiet;
    if (allocating > 0) state.SkipWithError(Format("{0} of {1} quiet frames allocated", allocating, quiet).c_str());
}
BENCHMARK(QuietFramesOfABattle)->Iterations(1)->Unit(benchmark::kMillisecond);

constexpr int kMostFrames = 100'000;

// What each frame takes, stepped and drawn, with all caches empty at the start.
std::vector<double> FrameTimes(int width, int height) {
    std::vector<double> times;
    Skirmish battle;
    Screen::SetSize(width, height);
    Painter painter;
    for (battle.Open(); battle.IsOn() && std::ssize(times) <= Times(kMostFrames);) {
        const double start = ProcessorSeconds();
        battle.StepOnce();
        benchmark::DoNotOptimize(painter.Paint().pixels.data());
        times.push_back(1000 * (ProcessorSeconds() - start));
    }
    return times;
}

// Goal: none over 16 ms. The same battle is played twice and each frame counts with its better time, as the machine
// stalls now one frame, now another. The first picture reads the signs, and belongs to FromStartReplyToBattle.
void WorstFrameOfABattle(benchmark::State& state) {
    const int width = static_cast<int>(state.range(0)), height = static_cast<int>(state.range(1));
    for (auto _ : state) {
        std::vector<double> times = FrameTimes(width, height);
        const std::vector<double> again = FrameTimes(width, height);
        if (again.size() != times.size()) return state.SkipWithError("the two battles differ");
        std::ranges::transform(times, again, times.begin(), std::ranges::min);
        state.counters["first_ms"] = times.front();
        state.counters["worst_ms"] = std::ranges::max(std::span(times).subspan(1));
        state.counters["mean_ms"] = std::reduce(times.begin(), times.end()) / std::ssize(times);
    }
}
BENCHMARK(WorstFrameOfABattle)->Args({1280, 720})->Args({1920, 1080})->Iterations(1)->Unit(benchmark::kMillisecond);

class Departure : public StageTest {
public:
    Departure() : StageTest("seasoned") {
        Choose(101);
        Begin();
    }
    using StageTest::RunUntil;

private:
    void TestBody() override {}
};

// From the frame that reads the start's reply to the battle's first picture. Goal: under 100 ms.
void FromStartReplyToBattle(benchmark::State& state) {
    int64_t frames = 0;
    for (auto _ : state) {
        Departure player;
        Painter painter;
        double start = 0;
        const bool isAnswered = player.RunUntil([&] {
            if (!SceneLoadState::IsLoading()) start = ProcessorSeconds();
            return SceneLoadState::IsLoading();
        });
        frames -= Time::FrameCount();
        if (!isAnswered || !player.RunUntil([] { return Game::GameState == Game::BATTLE_STATE; }))
            return state.SkipWithError("the battle does not start");
        benchmark::DoNotOptimize(painter.Paint().pixels.data());
        state.SetIterationTime(ProcessorSeconds() - start);
        frames += Time::FrameCount();
    }
    state.counters["frames"] = {static_cast<double>(frames), benchmark::Counter::kAvgIterations};
}
BENCHMARK(FromStartReplyToBattle)->UseManualTime()->Iterations(Times(5))->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
