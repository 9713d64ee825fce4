#pragma once

#include "engine/base/Pending.h"

namespace gh {

class TimeRewardBonusDataManager;

// The store of the attendance events.
class AttendanceDB {
public:
    void Init() { Pending("AttendanceDB::Init"); }
    void Clear() { Pending("AttendanceDB::Clear"); }
    void AttendanceUpdate() { Pending("AttendanceDB::AttendanceUpdate"); }
    void AttendancePause() { Pending("AttendanceDB::AttendancePause"); }
    void AttendanceResume() { Pending("AttendanceDB::AttendanceResume"); }

    // None before Init.
    TimeRewardBonusDataManager* TimeReward() {
        Pending("AttendanceDB::TimeReward");
        return nullptr;
    }
    bool IsRewarable() const {
        Pending("AttendanceDB::IsRewarable");
        return false;
    }
    bool IsShowOnVillage() const {
        Pending("AttendanceDB::IsShowOnVillage");
        return true;
    }
    void EnqueueActionOnVillage() { Pending("AttendanceDB::EnqueueActionOnVillage"); }
};

}  // namespace gh
