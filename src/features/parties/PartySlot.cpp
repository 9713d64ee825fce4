/*
 * Finds the hero behind a slot's id, first among UnitManager's heroes of any owner, then through
 * QFSocial. An id of 0 or below gives none.
 */
#include "features/parties/PartySlot.h"

#include "features/heroes/UnitManager.h"
#include "features/social/QFSocial.h"

namespace gh {

std::shared_ptr<QFUnitInstance> PartySlot::GetUnit() const {
    if (unit_id <= 0) return nullptr;
    const auto hero = UnitManager::GetUnit(unit_id, kAnyOwner);
    return hero ? hero : QFSocial::Instance().getUnitByUnitID(unit_id);
}

}  // namespace gh
