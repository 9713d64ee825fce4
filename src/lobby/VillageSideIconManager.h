#pragma once

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The icons at the sides of the village and their panels.
class VillageSideIconManager {
public:
    static VillageSideIconManager& Instance() { return PerRun<VillageSideIconManager>(); }

    void HideAllSideIconPopup() { Pending("VillageSideIconManager::HideAllSideIconPopup"); }
    void CleanSideIcons() { Pending("VillageSideIconManager::CleanSideIcons"); }
    bool IsPackageCollectionIconShow() {
        Pending("VillageSideIconManager::IsPackageCollectionIconShow");
        return false;
    }
};

}  // namespace gh
