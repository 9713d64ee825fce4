/*
 * Keeps the number of turns left and shows each change with a clip, from its start down to 0.
 */
#include "battle/presentation/BonusMobCounter.h"

#include <algorithm>

#include "battle/loop/HudObjects.h"
#include "battle/presentation/SkillCounter.h"

namespace gh {

namespace {

const TemplateComponent<BonusMobCounter> registered("BonusMobCounter");

}  // namespace

void BonusMobCounter::InitCounter(int32_t count) {
    bm_counter = count;
    SetVisible(true);
    ShowCount(Find("BonusMobUI"), bm_counter, "Counter_On");
}

// The last clip ends with the event that hides the counter.
int32_t BonusMobCounter::ReduceCounter() {
    // Further calls at 0 stay at 0 and play the closing clip again.
    bm_counter = std::max(bm_counter - 1, 0);
    if (bm_counter > 0)
        ShowCount(Find("BonusMobUI"), bm_counter, "Counter_Minus");
    else
        Hud::Play(Find("BonusMobUI"), "Counter_Off");
    return bm_counter;
}

void BonusMobCounter::SetVisible(bool visible) {
    // Hiding moves the counter far aside and leaves its object active.
    Object().localPosition = {visible ? 0.f : -10000.f, 0, 0};
}

}  // namespace gh
