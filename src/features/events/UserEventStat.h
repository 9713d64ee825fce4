#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The player's points in the seasonal events.
class UserEventStat {
public:
    static void Init() { Pending("UserEventStat::Init"); }
};

}  // namespace gh
