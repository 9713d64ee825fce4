#pragma once

#include <memory>

#include "data/schema/JewelRows.h"
#include "engine/base/PerRun.h"

namespace gh {

class QFEquipmentInstance;

// What the player has selected in the hero hall. The equipment tab, the jewel tab and their popups share it.
class InventoryInfo {
public:
    static InventoryInfo& Instance() { return PerRun<InventoryInfo>(); }

    std::shared_ptr<QFEquipmentInstance> Select_Unit_Equiped_Equipment;  // Among those that the shown hero wears.
    std::shared_ptr<QFEquipmentInstance> Target_Equipment_By_Jewel;      // The piece that is to take a jewel.
    std::shared_ptr<QFEquipmentInstance> Select_Equipment;               // In the list.
    Jewel::JEWEL_SHAPE Target_Jewel_Shape = Jewel::JEWEL_SHAPE::NONE;    // The list of jewels shows only this shape.

    void Init() { *this = {}; }
    void ForgetWorn();       // For another hero.
    void CheckRemoveItem();  // Forgets the pieces that are gone.
};

}  // namespace gh
