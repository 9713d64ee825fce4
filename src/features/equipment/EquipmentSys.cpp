#include "features/equipment/EquipmentSys.h"

namespace gh {

std::string_view EquipmentSys::GetEquipmentTypeGuideTextID(Equipment::EQUIPMENT_TYPE type) {
    switch (type) {
        case Equipment::EQUIPMENT_TYPE::WEAPON: return "EquipmentSys_GuideWeapon";
        case Equipment::EQUIPMENT_TYPE::ARMOR: return "EquipmentSys_GuideArmor";
        case Equipment::EQUIPMENT_TYPE::ACCESSORY: return "EquipmentSys_GuideAccessory";
    }
    return "";
}

}  // namespace gh
