#include "features/equipment/screens/EquipmentSellAndExtractionPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentExtractionPopupState.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/items/requests/QFReqGoodsSale.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const PopupClass<EquipmentSellAndExtractionPopupState> registered("Popup_EquipInfoUI_TwoButton");

}  // namespace

void GainedPiecePopup::Start() {
    EquipmentSheet::On(Get("Popup")).Show(given.piece);
    SetActive("Popup/Extraction_Button", given.piece->CanBeExtracted());
    BindClick("Popup/Sell_Button", &GainedPiecePopup::OnSell);
    BindClick("Popup/Extraction_Button", &GainedPiecePopup::OnExtraction);
    BindClick("Popup/Close_Button", &GainedPiecePopup::OnClose);
}

// The menu only asks. Whatever becomes of the sale, both popups close.
void GainedPiecePopup::OnSell() {
    using Menu = EquipmentTreatPopupState;
    Menu::OpenPopup(Menu::TREAT_TYPE::SELL, given.piece, [this](const Menu::Item& item) {
        using Ids = QFReqGoodsSale::Ids;
        QFNetwork::RequestPacket<QFReqGoodsSale>(Ids{item->id}, Ids(), Ids(), 0)->delSuccessCallback =
            [this](QFNetResult&) {
                Game::Popup<Menu>().Close();
                OnClose();
            };
    });
}

// Its result closes this popup.
void GainedPiecePopup::OnExtraction() {
    EquipmentExtractionPopupState::Open({given.piece},
                                        EquipmentExtractionPopupState::EXTRACTION_TYPE::NORMAL_EXTRACTION);
}

void EquipmentSellAndExtractionPopupState::Open(std::shared_ptr<QFEquipmentInstance> piece,
                                                std::function<void()> onClosed) {
    Game::Push<EquipmentSellAndExtractionPopupState>({std::move(piece), std::move(onClosed)});
}

}  // namespace gh
