#include "features/equipment/screens/EquipmentInfoPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/screens/EquipmentSheet.h"

namespace gh {
namespace {

const PopupClass<EquipmentInfoPopupState> registered;

}  // namespace

void EquipmentInfoPopupState::OpenPopup(const std::shared_ptr<QFEquipmentInstance>& equipment, PopupPosition position,
                                        CloseAction onClose) {
    Game::Push<EquipmentInfoPopupState>({equipment, position, std::move(onClose)});
}

void EquipmentInfoPopupState::OpenPopupBuy(const std::shared_ptr<QFEquipmentInstance>& equipment,
                                           PopupPosition position, CloseAction onClose, CloseAction onBuy) {
    Game::Push<EquipmentInfoPopupState>({equipment, position, std::move(onClose), std::move(onBuy)});
}

void EquipmentInfoPopupState::Start() {
    PopupState::Start();
    PlaceBody(given.position);
    for (const std::string_view path : {"Popup/OK_Button", "Popup/Cancel_Button", "Popup/BACK_CLICK"})
        BindTap(path, &EquipmentInfoPopupState::ForcedPopupClose);
    BindTap("Popup/Buy_Button", &EquipmentInfoPopupState::OnBuy);
    SetActive("Popup/OK_Button", !given.onBuy);
    SetActive("Popup/Cancel_Button", given.onBuy != nullptr);
    SetActive("Popup/Buy_Button", given.onBuy != nullptr);
    EquipmentSheet::On(Get("Popup")).Show(given.piece);
}

// An action may open this popup anew, so a copy of it runs.
void EquipmentInfoPopupState::ForcedPopupClose() {
    if (const CloseAction action = given.onClose) action();
    Close();
}

void EquipmentInfoPopupState::OnBuy() {
    if (const CloseAction action = given.onBuy) action();
}

}  // namespace gh
