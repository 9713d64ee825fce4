#pragma once

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The popups and notices that wait for a quiet moment in the village or on the world map.
class InterruptActionManager {
public:
    static inline bool IsFirstLogin = true;

    static void Init() { Pending("InterruptActionManager::Init"); }
    static void CleanQueue() { Pending("InterruptActionManager::CleanQueue"); }
};

inline const ResetAtRunEnd kInterruptActionManagerReset(InterruptActionManager::IsFirstLogin);

}  // namespace gh
