#pragma once

#include <memory>
#include <vector>

#include "features/events/AttendanceInfo.h"

namespace gh {

// The daily rewards: one record of each kind, from the login on. Each common reply replaces them all, also under an
// open board, so keep none.
class AttendanceDB {
public:
    AttendanceDB();

    void SetJsonToData(JSONRef json);
    void Clear();             // At the logout.
    void AttendanceUpdate();  // On each tick of the game loop.

    AttendanceInfo* GetAttendanceInfoByType(ATTENDANCE_TYPE type) const;  // None before the login.
    template <class Info>
    Info* Find() const {  // The record of that class, or none.
        for (const auto& info : infos_) {
            if (auto* found = dynamic_cast<Info*>(info.get())) return found;
        }
        return nullptr;
    }

    bool IsRewarable() const;  // Some board has something to claim.
    bool IsRewardableByAttendanceType(ATTENDANCE_TYPE type) const;
    std::vector<ATTENDANCE_TYPE> OpenAttendance() const;  // Those that are listed.
    ATTENDANCE_TYPE GetPriorityAttendacneType() const;    // The first that has something to claim, or DAILY.
    bool IsRefreshMidnight() const;                       // Some record lacks or is from yesterday.

    // The village opens the board at the next quiet moment. What greets the player at a login waits until it has
    // closed.
    void EnqueueActionOnVillage();
    void SetShowOnVillage() { m_isShowOnVillage = true; }
    bool IsShowOnVillage() const { return m_isShowOnVillage; }

private:
    void ForgetInfos();

    std::vector<std::unique_ptr<AttendanceInfo>> infos_;  // In the order of their types.
    bool m_isShowOnVillage = true;
};

}  // namespace gh
