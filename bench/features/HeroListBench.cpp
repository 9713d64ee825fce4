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
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "net/QFSecManager.h"
#include "player/UserStat.h"
#include "standin/StandInPhone.h"

// The hero hall opens with 300 heroes, or sorts them anew by each order in turn, within one frame of 16 ms.
namespace gh {
namespace {

void GrantManyHeroes() {
    constexpr int kHeroes = 300;
    UserStat& player = UserStat::MyStat();
    player.Userid = 1;
    player.PaidSlotCount = kHeroes;
    for (int number = 0; number < kHeroes; ++number) {
        const auto hero = std::make_shared<QFUnitInstance>();
        hero->id = 1 + number;
        hero->SetRSC_ID(10001 + number % 10);
        hero->lv = 1 + number % 29;
        hero->max_lv = 30;
        hero->quality_now = 3 + number % 4;
        hero->powerup_lv = number % 6;
        UnitManager::AddUnit(hero, player.Userid, /*isTemporary=*/true);
    }
    PartyDB::Instance().SetExist(PartyDB::SubDB::Base);
}

// Without the village's pool, so each opening also makes all the hall's objects.
void Opening(benchmark::State& state) {
    for (auto _ : state) {
        auto& hall = Game::Push<HeroPubUIPopupState>();
        StepFrame();
        state.PauseTiming();
        if (!hall.UnitList() || !hall.UnitList()->FindUnitIconByUnitID(hall.SelectedUnit()->id))
            state.SkipWithError("the hall shows no hero");
        hall.Close();
        state.ResumeTiming();
    }
}

void Sorting(benchmark::State& state) {
    UnitScrollList& list = *Game::Push<HeroPubUIPopupState>().UnitList();
    StepFrame();
    int turn = 0;
    for (auto _ : state) {
        list.SortUnit(static_cast<UnitScrollList::UNIT_SORT_TYPE>(1 + turn++ % 18));
        StepFrame();
    }
}

void HeroHall(benchmark::State& state, void (*measure)(benchmark::State&)) {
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
        GrantManyHeroes();
        measure(state);
        EndRun();
    }
    std::filesystem::remove_all(storage);
}

BENCHMARK_CAPTURE(HeroHall, open, Opening)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(HeroHall, sort, Sorting)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
