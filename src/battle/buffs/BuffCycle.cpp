#include "battle/buffs/BuffCycle.h"

#include "battle/buffs/BuffInstance.h"
#include "data/schema/BuffRows.h"

namespace gh {

void BuffCycle::Set(const BuffInstance& instance) {
    buff = &instance;
    FIRST_DURATION = true;
    Reset();
}

void BuffCycle::SetClone(const BuffInstance& instance, const BuffCycle& source) {
    *this = source;
    buff = &instance;
}

void BuffCycle::Reset() {
    State = CYCLE_STATE::STOP;
    CYCLE = buff->Row().cycle;
}

void BuffCycle::Pass() {
    if (!IsFlowing()) return;
    FIRST_DURATION = false;
    if (--CYCLE < 1) State = CYCLE_STATE::FINISH;
}

}  // namespace gh
