#pragma once

#include <cstdint>

#include "data/schema/BuffRows.h"

namespace gh {

// Look-ups in the buffs' static data.
class BuffSys {
public:
    static const Buff* GetRSC(int32_t rscId);
    static const Pattern* GetPatternRSC(const Buff& buff);

    static bool IsContinuousBuff(const Buff& buff);           // It heals or hurts as turns pass.
    static bool IsContinuousBuffStyleBuff(const Buff& buff);  // It has a routine of its own, like those.
    static bool IsContinuousBuffMakeAwakendSkill(const Buff& buff);
};

}  // namespace gh
