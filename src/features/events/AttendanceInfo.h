#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Base of the records of the attendance events.
class AttendanceInfo {
public:
    virtual ~AttendanceInfo() = default;

    virtual void Clear() { Pending("AttendanceInfo::Clear"); }
};

}  // namespace gh
