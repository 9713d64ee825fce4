#include "features/jewels/QFJewelInstance.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/JewelRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "player/GoodsRows.h"

namespace gh {

const Jewel* QFJewelInstance::RSC() const {
    return FindGoodsRow(&GhRSC::jewel, rsc_id);
}

void QFJewelInstance::Equip(const std::shared_ptr<QFEquipmentInstance>& equipment) {
    parentEquip = equipment;
    isMounted = true;
    RefreshWearer();
}

void QFJewelInstance::UnEquip() {
    isMounted = false;
    RefreshWearer();
    parentEquip.reset();
}

// A hero's legend skills come from the jewels that the hero wears.
void QFJewelInstance::RefreshWearer() const {
    const auto equipment = parentEquip.lock();
    if (!equipment || !equipment->isMounted) return;
    if (const auto wearer = equipment->parentUnit.lock()) wearer->SetLegendAwakendSkill();
}

}  // namespace gh
