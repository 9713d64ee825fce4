#include "features/equipment/screens/EquipmentInfoExtendPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/screens/FitUnitsPopup.h"

namespace gh {
namespace {

const PopupClass<EquipmentInfoExtendPopupState> registered("Popup_EquipInfoUI_1");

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
    Get<FitUnitsPopup>("Popup_Hero").ShowBeside(given.piece, Get("Popup_equipment"));
}

void EquipmentInfoExtendPopupState::End() {
    Get<FitUnitsPopup>("Popup_Hero").HidePopup();  // Keeps its switches.
}

}  // namespace gh
