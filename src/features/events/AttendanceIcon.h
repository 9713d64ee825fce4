#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// The village's icon of the daily rewards. It shines while one can be claimed, and counts down to the next one for time
// in the game.
class AttendanceIcon : public ScreenComponent<> {
public:
    void Awake() override;
    void UpdateTime() const;  // On each tick in the village.
};

}  // namespace gh
