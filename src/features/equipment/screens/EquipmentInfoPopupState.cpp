#include "features/equipment/screens/EquipmentInfoPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/screens/EquipmentSheet.h"

namespace gh {
namespace {

const PopupClass<EquipmentInfoPopupState> registered("Popup_EquipInfoUI");

}  // namespace

void EquipmentInfoPopup::Start() {
    for (const std::string_view path : {"Popup/OK_Button", "Popup/Cancel_Button", "BACK_CLICK"})
        BindTap(path, &EquipmentInfoPopup::ForcedPopupClose);
    BindClick("Popup/Buy_Button", &EquipmentInfoPopup::OnBuy);
    const bool isOffer = given.onBuy != nullptr;
    SetActive("Popup/OK_Button", !isOffer);
    SetActive("Popup/Cancel_Button", isOffer);
    SetActive("Popup/Buy_Button", isOffer);
    EquipmentSheet::On(Get("Popup")).Show(given.piece);
}

// An action may open this popup anew, so a copy of it runs.
void EquipmentInfoPopup::ForcedPopupClose() {
    if (const CloseAction action = given.onClose) action();
    Close();
}

void EquipmentInfoPopup::OnBuy() {
    if (const CloseAction action = given.onBuy) action();
}

void EquipmentInfoPopupState::OpenPopup(const std::shared_ptr<QFEquipmentInstance>& equipment, PopupPosition position,
                                        CloseAction onClose) {
    Game::Push<EquipmentInfoPopupState>({equipment, position, std::move(onClose)});
}

void EquipmentInfoPopupState::OpenPopupBuy(const std::shared_ptr<QFEquipmentInstance>& equipment,
                                           PopupPosition position, CloseAction onClose, CloseAction onBuy) {
    Game::Push<EquipmentInfoPopupState>({equipment, position, std::move(onClose), std::move(onBuy)});
}

void EquipmentInfoPopupState::Start() {
    EquipmentInfoPopup::Start();
    PlaceBody(given.position);
}

}  // namespace gh
