#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentDestroyPopupState.h"
#include "features/equipment/screens/EquipmentInfoExtendPopupState.h"
#include "features/equipment/screens/EquipmentInfoPopupState.h"

namespace gh {
namespace {

const SampleOpening equipmentInfo(Game::EQUIPMENT_INFO_POPUP_STATE, [] {
    EquipmentInfoPopupState::OpenPopupBuy(EquipmentManager::GetEquipment(1010, kAnyOwner),
                                          PopupState::PopupPosition::RIGHT, {}, [] {});
});

const SampleOpening equipmentAndHeroes(Game::EQUIPMENT_INFO_EXTEND_POPUP_STATE, [] {
    EquipmentInfoExtendPopupState::OpenPopup(EquipmentManager::GetEquipment(1016, kAnyOwner));
});

const SampleOpening destroy(Game::EQUIPMENT_DESTROY_POPUP_STATE, [] {
    EquipmentDestroyPopupState::OpenPopup(EquipmentManager::GetEquipment(1001, kAnyOwner),
                                          EquipmentDestroyPopupState::DestroyType::Equipment_Change, [] {});
});

}  // namespace
}  // namespace gh
