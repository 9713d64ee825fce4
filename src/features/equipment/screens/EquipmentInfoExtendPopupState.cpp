#include "features/equipment/screens/EquipmentInfoExtendPopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/equipment/screens/FitUnitsPopup.h"

namespace gh {
namespace {

const PopupClass<EquipmentInfoExtendPopupState> registered;

}  // namespace

void EquipmentInfoExtendPopupState::OpenPopup(const std::shared_ptr<QFEquipmentInstance>& equipment,
                                              CloseAction onClose) {
    Game::Push<EquipmentInfoExtendPopupState>({.piece = equipment, .onClose = std::move(onClose)});
}

void EquipmentInfoExtendPopupState::OpenPopupBuy(const std::shared_ptr<QFEquipmentInstance>& equipment,
                                                 CloseAction onClose, CloseAction onBuy) {
    Game::Push<EquipmentInfoExtendPopupState>(
        {.piece = equipment, .onClose = std::move(onClose), .onBuy = std::move(onBuy)});
}

void EquipmentInfoExtendPopupState::Start() {
    EquipmentInfoPopup::Start();
    BindClick("Popup_equipment/Close_Button", [this] { SetActive("Popup_equipment", false); });
    Get<FitUnitsPopup>("Popup_Hero").ShowFor(given.piece, [this](const auto& hero) { ShowWornBy(hero); });
    SetActive("Popup_Hero/closeButton", false);
}

void EquipmentInfoExtendPopupState::ShowWornBy(const std::shared_ptr<QFUnitInstance>& hero) {
    const auto worn = given.piece->RSC() ? hero->GetEquipment(given.piece->RSC()->Type()) : nullptr;
    SetActive("Popup_equipment", worn != nullptr);
    if (worn) EquipmentSheet::On(Get("Popup_equipment")).Show(worn, {.hero = hero});
}

void EquipmentInfoExtendPopupState::End() {
    Get<FitUnitsPopup>("Popup_Hero").HidePopup();  // Keeps its switches.
    EquipmentInfoPopup::End();
}

}  // namespace gh
