#include "features/growth/Transcendence.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/growth/GrowthPreview.h"

namespace gh {
namespace {

// Of all the steps that the hero has behind it.
int32_t CostOf(const QFUnitInstance& hero) {
    int32_t cost = 0;
    for (int32_t step = 0; step < hero.Breakout_Cnt(); ++step) cost += GeneralData::GetUnitBreakoutCost(step);
    for (int32_t step = 0; step < hero.Bless_Active_Cnt(); ++step) cost += GeneralData::GetUniBlessCost(step);
    return cost;
}

}  // namespace

// The player pays for the steps beyond those of the hero who is further on.
Transcendence Transcendence::Of(const Hero& target, const Hero& material) {
    const Hero result = GrowthPreview::Of(*target);
    const int32_t ownSteps = target->TotalBreakOutAcitveCount(), broughtSteps = material->TotalBreakOutAcitveCount();
    const int32_t steps = ownSteps + broughtSteps + 1;
    result->SetBless_Cnt(target->Bless_Cnt() + material->Bless_Cnt());
    result->SetBreakout_Cnt(steps);
    if (steps > result->Breakout_Cnt())
        result->SetBless_Active_Cnt(std::min(steps - result->Breakout_Cnt(), result->Bless_Cnt()));
    const int32_t levels =
        GeneralData::GetGeneralData().BreakOutLevel * (result->Breakout_Cnt() - target->Breakout_Cnt());
    result->max_lv = std::min(target->max_lv + levels, target->UnitMaxLv());

    const QFUnitInstance& further = broughtSteps > ownSteps ? *material : *target;
    return {.target = target,
            .material = material,
            .result = result,
            .cost = CostOf(*result) - CostOf(further),
            .isOverTranscend = steps > result->TotalBreakOutCount()};
}

bool Transcendence::AddsLevels() const {
    return result->Breakout_Cnt() > target->Breakout_Cnt();
}

bool Transcendence::AddsBlessings() const {
    return result->Bless_Cnt() > target->Bless_Cnt();
}

bool Transcendence::AddsStats() const {
    return result->Bless_Active_Cnt() > target->Bless_Active_Cnt();
}

}  // namespace gh
