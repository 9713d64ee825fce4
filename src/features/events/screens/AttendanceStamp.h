#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// The mark of a reward on a board of the daily rewards. The style .attendance-stamp brings its parts.
//
//     Check   .attendance-stamp      Get<AttendanceStamp>("Check").Show(day.bGet);
class AttendanceStamp : public ScreenComponent<> {
public:
    static constexpr float kSeconds = 0.8f;

    void Show(bool isRewarded, bool isLatest = false);  // The latest one glows.
    void Stamp(float delay = 0);                        // The check mark comes as the effect ends.

private:
    GameObject& Effect() const;
    void Burst();
    void Settle();
};

}  // namespace gh
