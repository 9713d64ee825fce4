#include "features/items/screens/ThingDetails.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/equipment/screens/EquipmentSellAndExtractionPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelInfoPopupState.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneInfoPopupState.h"

namespace gh {

void OpenThingDetails(const std::shared_ptr<QFElementSO>& thing, std::function<void()> onGone) {
    if (const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(thing)) {
        const auto open = piece->IsViewFitUnits() ? EquipmentSellAndExtractionExpendPopupState::Open
                                                  : EquipmentSellAndExtractionPopupState::Open;
        open(piece, [id = piece->id, onGone = std::move(onGone)] {
            if (onGone && !EquipmentManager::GetEquipment(id, kAnyOwner)) onGone();
        });
    } else if (const auto jewel = std::dynamic_pointer_cast<QFJewelInstance>(thing)) {
        JewelInfoPopupState::OpenPopup(jewel);
    } else if (const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(thing)) {
        UnitInfoPopupState::OpenPopup(hero, PopupState::PopupPosition::CENTER);
    } else if (const auto rune = std::dynamic_pointer_cast<QFRuneInstance>(thing)) {
        RuneInfoPopupState::OpenPopup(rune);
    }
}

}  // namespace gh
