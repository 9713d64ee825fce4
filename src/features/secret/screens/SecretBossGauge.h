#pragma once

#include <cstdint>

#include "engine/scene/Routine.h"
#include "ui/ScreenPart.h"

namespace gh {

class ProgressBar;

// The hit points of a secret dungeon's boss, as bars that lie one upon another. It is the component of "HPGauge".
class SecretBossGauge : public ScreenComponent<> {
public:
    void SetUp(int64_t hitPointsPerBar) { perBar_ = hitPointsPerBar; }
    void Show(int64_t hp);                     // At once.
    void Drain(int64_t goal, float slowDown);  // From what it shows. A lower slow-down takes longer.
    bool IsMoving() const { return moving_.IsRunning(); }

private:
    void ShowBars(int64_t count);
    Routine Move(int64_t goal, float seconds);

    int64_t perBar_ = 1, shown_ = 0, bars_ = 0;
    Ref<ProgressBar> top_;
    RoutineHandle moving_;
};

}  // namespace gh
