#pragma once

namespace gh {

// The inventories whose slots can be bought.
enum class SlotExpandType { UnitSlot, EquipmentSlot, JewelSlot, RuneSlot, CardSlot };

}  // namespace gh
