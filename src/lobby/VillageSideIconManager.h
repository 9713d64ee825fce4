#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "lobby/IconType.h"

namespace gh {

class GameObject;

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
    bool IsbExistIcon(IconType type, int32_t rsc_id = 0) const {
        Pending("VillageSideIconManager::IsbExistIcon", type, rsc_id);
        return false;
    }
    GameObject* GetSideIconObjByType(IconType type) const {
        Pending("VillageSideIconManager::GetSideIconObjByType", type);
        return nullptr;
    }
};

}  // namespace gh
