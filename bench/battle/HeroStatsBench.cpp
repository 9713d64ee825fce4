#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "support/Allocations.h"
#include "support/FittedPlayer.h"

// All stats that a list can show or sort by, and the battle power, of 300 fully fitted heroes: under 5 ms, and without
// an allocation.
namespace gh {
namespace {

constexpr int32_t (MiddleAbility::* kPointStats[])() const = {&MiddleAbility::ATK, &MiddleAbility::DEF,
                                                              &MiddleAbility::FULL_HP, &MiddleAbility::ATB_SPEED};
constexpr float (MiddleAbility::* kRateStats[])() const = {&MiddleAbility::CRITICAL_RATE,
                                                           &MiddleAbility::CRITICAL_EVASION_RATE,
                                                           &MiddleAbility::CRITICAL_BONUS_RATE,
                                                           &MiddleAbility::CRITICAL_BONUS_REDUCTION_RATE,
                                                           &MiddleAbility::COUNTER_RATE,
                                                           &MiddleAbility::ACCURACY_RATE,
                                                           &MiddleAbility::DODGE_RATE,
                                                           &MiddleAbility::PENETRATE_RATE,
                                                           &MiddleAbility::HEAL_INCREASE_RATE,
                                                           &MiddleAbility::INCREASE_ATTRIBUTE,
                                                           &MiddleAbility::REDUCE_ATTRIBUTE,
                                                           &MiddleAbility::REINFORCE_ATTRIBUTE,
                                                           &MiddleAbility::REDUCE_PENETRATE_RATE,
                                                           &MiddleAbility::TURN_HEAL,
                                                           &MiddleAbility::DEBUFF_RESISTANCE,
                                                           &MiddleAbility::CRITICAL_RESISTANCE_RATE,
                                                           &MiddleAbility::CRITICAL_DAMAGE_REDUCTION_RATE,
                                                           &MiddleAbility::CRITICAL_RATE_FAR,
                                                           &MiddleAbility::CRITICAL_RATE_CLOSE,
                                                           &MiddleAbility::CRITICAL_RATE_BY_TURNCOUNT,
                                                           &MiddleAbility::ACCURACY_RATE_FAR,
                                                           &MiddleAbility::ACCURACY_RATE_CLOSE,
                                                           &MiddleAbility::ACCURACY_RATE_REMAIN_UNIT,
                                                           &MiddleAbility::CURE_INCREASE_RATE,
                                                           &MiddleAbility::BONUS_ATK_RATE,
                                                           &MiddleAbility::BONUS_ATK_RATE_ONE,
                                                           &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE,
                                                           &MiddleAbility::FINAL_DAMAGED_ATTACK_RATE,
                                                           &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE_FAR,
                                                           &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE_CLOSE,
                                                           &MiddleAbility::FINAL_DAMAGE_DEFENCE_RATE,
                                                           &MiddleAbility::ACTIVESKILL_VALUE_RATE,
                                                           &MiddleAbility::ACTIVESKILL_COOLTIME_RATE,
                                                           &MiddleAbility::WEAK_DURATION_RATE,
                                                           &MiddleAbility::CONT_DMG_DURATION_RATE,
                                                           &MiddleAbility::GROGGY_DURATION_RATE,
                                                           &MiddleAbility::WHOLE_DURATION_RATE,
                                                           &MiddleAbility::DAMAGE_REFLECT_RATE,
                                                           &MiddleAbility::DAMAGE_BLOCK_BY_HP_RATE,
                                                           &MiddleAbility::DAMAGE_REDUCE_RATE,
                                                           &MiddleAbility::Buff_DURATION_RATE_UP,
                                                           &MiddleAbility::SKILL_COOLTIME_UP_IMMUNE_RATE};

void ReadAllStats(const QFUnitInstance& hero) {
    for (const auto stat : kPointStats) benchmark::DoNotOptimize((hero.ability.midEnvAbility.*stat)());
    for (const auto stat : kRateStats) benchmark::DoNotOptimize((hero.ability.midEnvAbility.*stat)());
    benchmark::DoNotOptimize(hero.BattlePowerValue(Unit::AttributeType::WOOD, {}));
}

void HeroStats(benchmark::State& state) {
    const FittedPlayer player;
    std::vector<std::shared_ptr<QFUnitInstance>> heroes;
    for (int number = 0; number < FittedPlayer::kHeroes; ++number) heroes.push_back(FittedPlayer::MakeHero(number));
    ReadAllStats(*heroes.front());  // What exists once is made at its first use.

    size_t allocated = 0;
    for (auto _ : state) {
        const size_t before = AllocationCount();
        for (const auto& hero : heroes) ReadAllStats(*hero);
        allocated += AllocationCount() - before;
    }
    if (allocated > 0) state.SkipWithError("reading the stats allocated");
}

BENCHMARK(HeroStats)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
