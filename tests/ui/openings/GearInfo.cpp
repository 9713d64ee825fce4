#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/screens/EquipmentInfoPopupState.h"

namespace gh {
namespace {

const SampleOpening equipmentInfo(Game::EQUIPMENT_INFO_POPUP_STATE, [] {
    EquipmentInfoPopupState::OpenPopupBuy(EquipmentManager::GetEquipment(1010, kAnyOwner),
                                          PopupState::PopupPosition::RIGHT, {}, [] {});
});

}  // namespace
}  // namespace gh
