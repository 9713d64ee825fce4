#include <benchmark/benchmark.h>

#include <algorithm>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/scene/Frame.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "player/UserStat.h"
#include "support/FittedPlayer.h"
#include "support/Times.h"

// The hero hall opens with 300 fully fitted heroes, or sorts them anew by any one order, within one frame of 16 ms.
namespace gh {
namespace {

using HeroOrder = UnitScrollList::UNIT_SORT_TYPE;

void FillTheHall() {
    Game::Instance()->StartRoutine(ContentsManager::SetupBundleCache());
    UserStat& player = UserStat::MyStat();
    player.Userid = 1;
    player.PaidSlotCount = FittedPlayer::kHeroes;
    for (int number = 0; number < FittedPlayer::kHeroes; ++number) {
        const auto hero = FittedPlayer::MakeHero(number);
        hero->lv = 1 + number % 39;
        hero->max_lv = 40;
        hero->quality_now = 3 + number % 4;
        hero->powerup_lv = number % 6;
        UnitManager::AddUnit(hero, player.Userid, /*isTemporary=*/true);
    }
    PartyDB::Instance().SetExist(PartyDB::SubDB::Base);
}

// Without the village's pool, so each opening also makes all the hall's objects.
void HeroHallOpening(benchmark::State& state) {
    const FittedPlayer player;
    FillTheHall();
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

// The secret dungeon's order goes by the battle power, which its screen must work out first.
void NoteBattlePowers(const UnitList& heroes) {
    for (const auto& hero : heroes.things)
        hero->UncryptedBattlePowerValue = hero->BattlePowerValue(Unit::AttributeType::WOOD, {});
}

// Each sort starts from another order, so that every icon is drawn anew.
void HeroHallSorting(benchmark::State& state) {
    const FittedPlayer player;
    FillTheHall();
    const auto order = static_cast<HeroOrder>(state.range());
    UnitScrollList& list = *Game::Push<HeroPubUIPopupState>().UnitList();
    StepFrame();
    for (auto _ : state) {
        if (order == HeroOrder::SECRET_DUNGEON_DEFAULT_TYPE) NoteBattlePowers(*list.GetUnitList());
        list.SortUnit(order);
        StepFrame();
        state.PauseTiming();
        std::ranges::reverse(list.GetUnitList()->things);
        list.SetUnitList(list.GetUnitList());
        state.ResumeTiming();
    }
}

BENCHMARK(HeroHallOpening)->Unit(benchmark::kMillisecond);
BENCHMARK(HeroHallSorting)
    ->DenseRange(static_cast<int>(HeroOrder::RATING_TYPE), static_cast<int>(HeroOrder::SECRET_DUNGEON_DEFAULT_TYPE))
    ->Iterations(Times(50))
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
