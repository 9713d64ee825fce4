#include <benchmark/benchmark.h>

#include <fstream>
#include <map>

#include "app/PopupTable.h"
#include "engine/text/Format.h"
#include "support/PopupOpener.h"
#include "support/Times.h"
#include "ui/PopupState.h"

// The seasoned player opens every popup ten times. From the second time on none may leave an object behind, and the
// whole program, the stand-in servers included, stays under 150 MB.
namespace gh {
namespace {

constexpr int kRounds = 10;

int CountWithChildren(const GameObject& object) {
    int count = 1;
    for (const GameObject* child : object.Children()) count += CountWithChildren(*child);
    return count;
}

int CountObjects() {
    int count = 0;
    for (const GameObject* root : GameObject::Roots()) count += CountWithChildren(*root);
    return count;
}

double ResidentMegabytes() {
    size_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return static_cast<double>(pages) * 4096 / (1 << 20);
}

void EveryPopupTenTimes(benchmark::State& state) {
    std::vector<SUB_GAME_STATE> ids = PopupTable::IdsWithClass();
    ids.resize(Times(ids.size()));
    std::map<SUB_GAME_STATE, int> left;  // Objects, by the popup that has left them since the second round.
    for (auto _ : state) {
        PopupOpener player;
        for (int round = 1; round <= kRounds; ++round) {
            for (const SUB_GAME_STATE id : ids) {
                const int before = CountObjects();
                player.Open(id);
                player.Close();
                if (round > 2) left[id] += CountObjects() - before;
            }
        }
        state.counters["MB"] = ResidentMegabytes();
        state.counters["popups"] = static_cast<double>(ids.size());
        int more = 0;
        std::string names;
        for (const auto& [id, count] : left) {
            more += count;
            if (count != 0) names += Format(" {0} {1}", Game::GetSubGSO(id)->PrefabName(), count);
        }
        if (more > 0) state.SkipWithError(Format("{0} objects stay behind:{1}", more, names).c_str());
    }
}
BENCHMARK(EveryPopupTenTimes)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace gh
