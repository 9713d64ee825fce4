#include "features/equipment/screens/EquipmentExtractionPopupState.h"

#include "app/Game.h"
#include "data/IdsOf.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentExtraction.h"
#include "features/equipment/screens/PieceRows.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const PopupClass<EquipmentExtractionPopupState> registered("Popup_EquipmentSeparate");

}  // namespace

void EquipmentExtractionPopupState::Open(const std::vector<std::shared_ptr<QFElementSO>>& items, EXTRACTION_TYPE type) {
    if (!items.empty()) Game::Push<EquipmentExtractionPopupState>({.items = items, .type = type});
}

void EquipmentExtractionPopupState::Start() {
    PieceRows::ShowPieces(*this, "EquipmentFrame", given.items);
    PieceRows::ShowExtractionGoods(*this, "ItemGet/Icon", given.items);
    const auto* only =
        given.items.size() == 1 ? dynamic_cast<QFEquipmentInstance*>(given.items.front().get()) : nullptr;
    if (only)
        SetTextById("Text_Name", "EquipmentExtractionPopupState_ExtractionItemListOne", only->GetName());
    else
        SetTextById("Text_Name", "EquipmentExtractionPopupState_ExtractionMultipleItem", given.items.size());
    BindClick("Confirm_Button", &EquipmentExtractionPopupState::OnConfirm);
}

// Over a piece that has just been won it waits for the result, which closes both.
void EquipmentExtractionPopupState::OnConfirm() {
    const std::vector<int64_t> ids = IdsOf(given.items);
    const EXTRACTION_TYPE type = given.type;
    if (type == EXTRACTION_TYPE::HERO_PUB_EXTRACTION) Close();
    QFNetwork::RequestPacket<QFReqEquipmentExtraction>(ids, type, 0);
}

}  // namespace gh
