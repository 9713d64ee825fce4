#include <benchmark/benchmark.h>

#include <filesystem>
#include <memory>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/ProtoLoader.h"
#include "data/RSCSetters.h"
#include "data/schema/GhRSC.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitScrollList.h"
#include "net/QFSecManager.h"
#include "standin/StandInPhone.h"

// A list of 300 heroes is opened, or sorted anew by each order in turn, within one frame of 16 ms.
namespace gh {
namespace {

std::shared_ptr<UnitList> ManyHeroes() {
    const auto heroes = UnitList::Of();
    for (int number = 0; number < 300; ++number) {
        const auto hero = heroes->things.emplace_back(std::make_shared<QFUnitInstance>());
        hero->id = 1 + number;
        hero->SetRSC_ID(10001 + number % 10);
        hero->lv = 1 + number % 29;
        hero->quality_now = 3 + number % 4;
        hero->powerup_lv = number % 6;
    }
    return heroes;
}

UnitScrollList& OpenHeroList(const Template& screen, const std::shared_ptr<UnitList>& heroes) {
    auto& list = screen.Instantiate().Get<UnitScrollList>("Content");
    UnitScrollList::SortUnitList(*heroes, UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE);
    list.SetUnitList(heroes);
    StepFrame();
    return list;
}

void Opening(benchmark::State& state, const Template& screen) {
    const auto heroes = ManyHeroes();
    for (auto _ : state) {
        UnitScrollList& list = OpenHeroList(screen, UnitList::Of(heroes->things));
        list.End();
        list.Object().Root().DestroyImmediate();
    }
}

void Sorting(benchmark::State& state, const Template& screen) {
    UnitScrollList& list = OpenHeroList(screen, ManyHeroes());
    int turn = 0;
    for (auto _ : state) {
        list.SortUnit(static_cast<UnitScrollList::UNIT_SORT_TYPE>(1 + turn++ % 18));
        StepFrame();
    }
}

void HeroList(benchmark::State& state, void (*measure)(benchmark::State&, const Template&)) {
    const auto storage = Folders::Get().data = Folders::Get().built / "bench-storage";
    {
        const auto phone = StandInPhone::Install(StandInPhone::Player::Agreeing);
        QFSecManager::LoadKey();
        Scenes::Load("SceneCommon", SceneMode::Lasting);
        StepFrame();
        Game::ghRSC = ProtoLoader::loadEncryptObjectFromPath<GhRSC>(Folders::Get().built / "GhRSC.dat",
                                                                    QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        TakeOverStaticData();
        Game::Instance()->StartRoutine(ContentsManager::SetupBundleCache());
        measure(state, *Template::Parse("Heroes .hero-list", "bench"));
        EndRun();
    }
    std::filesystem::remove_all(storage);
}

BENCHMARK_CAPTURE(HeroList, open, Opening)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(HeroList, sort, Sorting)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
