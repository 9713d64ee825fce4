#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/screens/FitUnitsPopup.h"

namespace gh {
namespace {

const PopupClass<EquipmentSellAndExtractionExpendPopupState> registered("Popup_EquipInfoUI_TwoButton_1");

}  // namespace

void EquipmentSellAndExtractionExpendPopupState::Open(std::shared_ptr<QFEquipmentInstance> piece,
                                                      std::function<void()> onClosed) {
    Game::Push<EquipmentSellAndExtractionExpendPopupState>({std::move(piece), std::move(onClosed)});
}

void EquipmentSellAndExtractionExpendPopupState::Start() {
    GainedPiecePopup::Start();
    Get<FitUnitsPopup>("Popup_Hero").ShowBeside(given.piece, Get("Popup_equipment"));
}

void EquipmentSellAndExtractionExpendPopupState::End() {
    Get<FitUnitsPopup>("Popup_Hero").HidePopup();  // Keeps its switches.
}

}  // namespace gh
