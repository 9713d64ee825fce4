#include <benchmark/benchmark.h>
#include <malloc.h>

#include <fstream>

#include "battle/result/GameUIReplay.h"
#include "engine/base/Time.h"
#include "engine/display/Painter.h"
#include "engine/text/Format.h"
#include "standin/rules/Battles.h"
#include "support/StageTest.h"
#include "support/Times.h"

namespace gh {
namespace {

constexpr double kMegabyte = 1024 * 1024;

struct Footprint {
    double heapBytes = 0, objects = 0;

    static Footprint Now() {
        const auto heap = mallinfo2();
        Footprint now{.heapBytes = static_cast<double>(heap.uordblks + heap.hblkhd)};
        for (const GameObject* root : GameObject::Roots()) now.objects += CountFrom(*root);
        return now;
    }

    static int CountFrom(const GameObject& object) {
        int count = 1;
        for (int i = 0; i < object.ChildCount(); ++i) count += CountFrom(object.Child(i));
        return count;
    }
};

// What earlier benchmarks have used must not count.
void ForgetPeakMemory() {
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5;
}

double PeakMemoryBytes() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word && word != "VmHWM:";) continue;
    status >> kilobytes;
    return kilobytes * 1024;
}

// The seasoned player and the party at their highest levels: a new one ends auto-repeat, or reorders the list of
// heroes. The stand-in server shares the process.
class Farmer : public StageTest {
public:
    explicit Farmer(bool isDrawn) : StageTest("seasoned"), isDrawn_(isDrawn) {
        ChangePlayer([](StandIn::Player& player) {
            player.exp = 10'000'000;
            for (const int64_t id : player.parties[1].members) {
                if (id != 0) player.AddExp(player.heroes.At(id), 10'000'000);
            }
        });
        Enter(Game::PLAY_STATE);
        StartStage(101);
        GameUI::BattleAutoRepeatButton_Off();
        RunTo(BATTLE_STATE::FIGHTING);
    }

    // From one battle's first fight over its result to that of the next. Drawn, with a picture now and then.
    bool FightOn() {
        server.WithPlayer(Provide);
        server.TakeSeen();
        const auto reaches = [this](BATTLE_STATE state) {
            const auto isThere = [&] {
                if (isDrawn_ && Time::FrameCount() % 199 == 0) painter_.Paint();
                return Battle::Instance() && TheBattle().state == state;
            };
            return RunUntil(isThere, 300);
        };
        return reaches(BATTLE_STATE::RESULT) && reaches(BATTLE_STATE::FIGHTING);
    }
    using StageTest::ScreenText;

private:
    void TestBody() override {}

    // What the player wins is rightly kept in memory, and would soon fill the hall.
    static void Provide(StandIn::Player& player) {
        using enum QFGoodsType::Type;
        for (const auto type : {ACTION_POINT, AUTO_PLAY}) {
            if (player.Amount(type) < 20) player.Grant({type, 20});
        }
        player.Of<StandIn::Battles>().open.value().drops.clear();
    }

    const bool isDrawn_;
    Painter painter_;
};

// Fails unless memory and scene objects after 200 battles are what they were after the tenth, and the peak is under
// 150 MB.
void AutoRepeatBattles(benchmark::State& state, bool isDrawn) {
    constexpr int kSettled = 10;
    const int battles = Times(200);
    // The fixture keeps the log. The painter keeps the letters that it has drawn, up to a limit of its own.
    const double slack = (isDrawn ? 10 : 0.5) * kMegabyte;
    for (auto _ : state) {
        ForgetPeakMemory();
        Farmer farmer(isDrawn);
        Footprint settled;
        for (int battle = 1; battle <= battles; ++battle) {
            if (!farmer.FightOn())
                return state.SkipWithError(Format("battle {0} is the last:\n{1}", battle, farmer.ScreenText()).c_str());
            if (battle == kSettled) settled = Footprint::Now();
        }
        const Footprint last = Footprint::Now();
        const double grown = last.heapBytes - settled.heapBytes, peak = PeakMemoryBytes();
        const std::string told =
            Format("objects {0} to {1}, heap {2:F2} to {3:F2} MB, peak {4:F0} MB", settled.objects, last.objects,
                   settled.heapBytes / kMegabyte, last.heapBytes / kMegabyte, peak / kMegabyte);
        if (battles > kSettled && (last.objects != settled.objects || grown > slack || peak > 150 * kMegabyte))
            return state.SkipWithError(told.c_str());
        state.SetLabel(told);
    }
}
BENCHMARK_CAPTURE(AutoRepeatBattles, undrawn, false)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(AutoRepeatBattles, drawn, true)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace gh
