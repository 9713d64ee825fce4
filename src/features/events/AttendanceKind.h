#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

#include "features/events/AttendanceInfo.h"

namespace gh {

// What differs between the kinds of the daily rewards. A board of its own is the template Attendance/Attendance_NAME.
struct AttendanceKind {
    ATTENDANCE_TYPE type;
    std::string_view name;      // In text keys and the names of templates.
    std::string_view stateKey;  // In the common reply.
    int32_t showOnTodayId;      // Under which the day is noted on which the village has opened it.
    int32_t priority;           // Among what waits for a quiet moment in the village.
    std::unique_ptr<AttendanceInfo> (*newInfo)();
    void (*claim)();

    static std::span<const AttendanceKind> All();  // In the order of their types.
    static const AttendanceKind& Of(ATTENDANCE_TYPE type);
};

}  // namespace gh
