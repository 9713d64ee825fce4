/*
 * Each button passes the value plus its step to Set, which holds it at or above the least: with 1
 * as the least, Down_10 from 5 gives 1, not -5.
 */
#include "cheat/CheatStepper.h"

#include <algorithm>

namespace gh {

void CheatStepper::Init(int32_t least) {
    least_ = least;
    constexpr std::pair<std::string_view, int32_t> kSteps[] = {
        {"UP_1", 1}, {"UP_10", 10}, {"Down_1", -1}, {"Down_10", -10}};
    for (const auto& [path, step] : kSteps) BindClick(path, [this, step] { Set(value_ + step); });
    Set(least);
}

void CheatStepper::Set(int32_t value) {
    value_ = std::max(value, least_);
    SetText("Stat", std::to_string(value_));
}

}  // namespace gh
