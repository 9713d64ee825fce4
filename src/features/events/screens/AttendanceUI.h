#pragma once

#include <cstdint>
#include <span>

#include "features/events/screens/AttendanceStamp.h"
#include "ui/rows/RecordList.h"

namespace gh {

// A board of the daily rewards: a component on the root of the template Attendance/Attendance_KIND, which names it.
// The popup makes the board when the player first looks at it.
class AttendanceUI : public ScreenComponent<> {
public:
    virtual void Init() = 0;   // Once.
    virtual void SetUI() = 0;  // Draws what its record tells.
    // Celebrates what has just been claimed, and ends with RewardUIEnd. The steps are those of the time in the game.
    virtual void RewardUI(std::span<const int32_t> steps) = 0;
    virtual void TutorialScrollMove() {}

protected:
    void RewardUIEnd(float seconds) const;  // After so many, the popup draws all anew, if it is still open.
};

// One that lists its rewards, each with a stamp, however many a server has. A row draws one of them.
template <class Row>
class AttendanceListUI : public AttendanceUI {
public:
    void SetUI() override { Rewards().Refresh(); }

protected:
    auto& Rewards() const { return Records<Row>("Rewards"); }
    void Stamp(const auto& reward, float delay = 0) const {
        Rewards().ScrollTo(reward);
        if (const Row* row = Rewards().RowOf(reward)) row->template Get<AttendanceStamp>("Check").Stamp(delay);
    }
};

}  // namespace gh
