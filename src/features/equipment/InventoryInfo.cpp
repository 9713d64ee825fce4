/*
 * Drops shared selections that no longer hold, because another hero is shown or the piece no
 * longer exists.
 */
#include "features/equipment/InventoryInfo.h"

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"

namespace gh {

void InventoryInfo::ForgetWorn() {
    // Select_Equipment is left as it is here.
    Select_Unit_Equiped_Equipment = nullptr;
    Target_Equipment_By_Jewel = nullptr;
}

void InventoryInfo::CheckRemoveItem() {
    for (auto* selected : {&Select_Unit_Equiped_Equipment, &Target_Equipment_By_Jewel, &Select_Equipment}) {
        if (*selected && !EquipmentManager::IsExist((*selected)->id, kAnyOwner)) selected->reset();
    }
}

}  // namespace gh
