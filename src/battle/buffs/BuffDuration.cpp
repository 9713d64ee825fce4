/*
 * Counts down a buff's turns. The countdown is stopped with the row's turns by Reset, flows after
 * Go and then ends as finished or removed. It only records the end in State; taking the buff off
 * its holder is left to the dish.
 */
#include "battle/buffs/BuffDuration.h"

#include "battle/buffs/BuffInstance.h"
#include "data/schema/BuffRows.h"

namespace gh {

void BuffDuration::Set(BuffInstance& instance) {
    buff = &instance;
    FIRST_DURATION = true;
    Reset();
}

// The assignment also copies the source's back pointer, so it must be redirected afterwards, or
// the clone would count down against the source's row and labels.
void BuffDuration::SetClone(BuffInstance& instance, const BuffDuration& source) {
    *this = source;
    buff = &instance;
}

void BuffDuration::Reset() {
    State = DURATION_STATE::STOP;
    DURATION = buff->Row().duration;
}

void BuffDuration::Pass() {
    if (!IsFlowing() || buff->buffStack.IsStackBuff()) return;
    FIRST_DURATION = false;
    --DURATION;
    buff->UpdateDuration(0);
    // A buff with 1 turn left reaches 0 here and finishes. From then on IsFlowing is false, so
    // further passes change nothing.
    if (DURATION < 1) State = DURATION_STATE::FINISH;
}

void BuffDuration::FinishBuff() {
    if (IsFlowing()) State = DURATION_STATE::FINISH;
}

void BuffDuration::RemoveBuff() {
    if (IsFlowing()) State = DURATION_STATE::REMOVE;
}

}  // namespace gh
