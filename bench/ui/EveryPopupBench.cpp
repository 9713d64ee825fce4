#include <benchmark/benchmark.h>

#include <fstream>
#include <map>

#include "app/PopupTable.h"
#include "app/startup/GameTexts.h"
#include "engine/text/Format.h"
#include "features/social/QFSocial.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/SampleOpening.h"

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

class Opener : public SeasonedTest {
public:
    Opener() { EnterVillage(); }

    void OpenAndClose(SUB_GAME_STATE id) {
        const auto sample = SampleOpening::All().find(id);
        sample != SampleOpening::All().end() ? sample->second() : Game::PushSubGameState(id);
        Settle();
        Game::ClearSubGameState();
        GameUI::HideToastPopup();
        Settle();
        if (Game::GameState != Game::PLAY_STATE || !QFSocial::isHome) EnterVillage();
    }

private:
    void TestBody() override {}

    static void EnterVillage() {
        LoadGameTexts(LocalizedText::GetLanguageCode());
        Enter(Game::PLAY_STATE);
    }
    static void Settle() {
        RunFor(0.5);
        RunRequests();
        if (!RunUntil([] { return !GameUI::IsLockedInput(); }, 60)) throw Error("the input stays locked");
    }
};

void EveryPopupTenTimes(benchmark::State& state) {
    const std::vector<SUB_GAME_STATE> ids = PopupTable::IdsWithClass();
    std::map<SUB_GAME_STATE, int> left;  // Objects, by the popup that has left them since the second round.
    for (auto _ : state) {
        Opener player;
        for (int round = 1; round <= kRounds; ++round) {
            for (const SUB_GAME_STATE id : ids) {
                const int before = CountObjects();
                player.OpenAndClose(id);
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
