#pragma once

#include <cstdint>

#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/PatternSys.h"
#include "support/HeroBuilder.h"

// Buff rows that a test makes. A pattern that the sample data lacks gets a row of no special type.
namespace gh::Build {

inline int32_t Boon(int32_t pattern, int32_t turns = 3, int32_t value = 0, Buff row = {}) {
    if (!PatternSys::GetRSC(pattern)) PatternRow(pattern, Pattern::PATTERN_TYPE::PROTECT);
    row.pattern_rsc_id = pattern;
    row.duration = turns;
    row.value = value;
    if (row.cycle == 0) row.cycle = 1;
    return BuffRow(row).buff_rsc_id;
}

inline int32_t Bane(int32_t pattern, int32_t turns = 3, int32_t value = 0, Buff row = {}) {
    row.buff_type = static_cast<int32_t>(Buff::BUFF_TYPE::DEBUFF);
    return Boon(pattern, turns, value, row);
}

}  // namespace gh::Build
