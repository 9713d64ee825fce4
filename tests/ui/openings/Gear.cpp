#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "features/equipment/screens/EquipmentFilterPopupState.h"
#include "features/equipment/screens/UnEquipItemWarningPopupState.h"
#include "features/heroes/UnitManager.h"

namespace gh {
namespace {

const SampleOpening filter(Game::EQUIPMENT_FILTER_POPUP_STATE,
                           [] { EquipmentFilterPopupState::OpenPopup(UnitManager::GetUnit(101, kAnyOwner)); });

const SampleOpening powerup(Game::EQUIP_POWERUP_DISPLAY_POPUP_STATE, [] {
    EquipPowerupDisplayPopupState::OpenPopup(EquipmentManager::GetEquipment(1007, kAnyOwner));
});

const SampleOpening unequip(Game::UNEQUIP_ITEM_WARNING_POPUP_STATE, [] {
    UnEquipItemWarningPopupState::OnOpen(EquipmentManager::GetEquipment(1002, kAnyOwner), 101);
});

}  // namespace
}  // namespace gh
