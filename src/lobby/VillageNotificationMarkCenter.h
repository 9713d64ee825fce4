#pragma once

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The marks that tell the player where something new waits in the village.
class VillageNotificationMarkCenter {
public:
    static VillageNotificationMarkCenter& Instance() { return PerRun<VillageNotificationMarkCenter>(); }

    void UpdateTime() { Pending("VillageNotificationMarkCenter::UpdateTime"); }
};

}  // namespace gh
