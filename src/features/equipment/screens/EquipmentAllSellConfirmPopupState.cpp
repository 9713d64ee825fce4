#include "features/equipment/screens/EquipmentAllSellConfirmPopupState.h"

#include "app/Game.h"
#include "data/IdsOf.h"
#include "data/QFElementSO.h"
#include "features/equipment/GearSelling.h"
#include "features/equipment/requests/QFReqEquipmentExtraction.h"
#include "features/equipment/screens/PieceRows.h"
#include "features/items/requests/QFReqGoodsSale.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<EquipmentAllSellConfirmPopupState> registered("Popup_SaleByBulk_confirm");

void CloseBoth() {
    Game::Popup<EquipmentAllSellConfirmPopupState>().Close();
    Game::Popup<EquipmentAllSellPopupState>().Close();
}

}  // namespace

void EquipmentAllSellConfirmPopupState::OnOpen(const std::vector<std::shared_ptr<QFElementSO>>& items,
                                               EQUIPMENT_MANAGE_TYPE type) {
    Game::Push<EquipmentAllSellConfirmPopupState>({.items = items, .type = type});
}

void EquipmentAllSellConfirmPopupState::Start() {
    const bool isSale = given.type == EQUIPMENT_MANAGE_TYPE::SELL;
    SetTextById("TitleFrame/Text",
                isSale ? "EquipmentAllSellConfirmPopupState_TitleText" : "EquipmentExtractionPopupState_TitleText");
    SetTextById("Text_Confirm", isSale ? "Common_GuideMultipleSellItem" : "Common_GuideMultipleExtractItem",
                given.items.size());
    SetTextById("Text_Advice", isSale ? "EquipmentAllSellPopupState_EquipSell_Confrim"
                                      : "EquipmentAllSellPopupState_EquipExtract_Confrim");
    SetActive("SaleCost", isSale);
    SetActive("Core", !isSale);
    if (isSale)
        Get<CurrencyText>("SaleCost/Text_ConsumeNumber")
            .SetGain(QFGoodsType::Type::GOLD, GearSelling::PriceOf(given.items));
    else
        PieceRows::ShowExtractionGoods(*this, "Core/coreIcon", given.items);
    BindClick("Confirm_Button", [this] { OnSellButton(); });
}

// An extraction shows its result over both popups, which closes them.
void EquipmentAllSellConfirmPopupState::OnSellButton() const {
    const std::vector<int64_t> ids = IdsOf(given.items);
    if (given.type == EQUIPMENT_MANAGE_TYPE::SELL) {
        QFNetwork::RequestPacket<QFReqGoodsSale>(ids, std::vector<int64_t>(), std::vector<int64_t>(), 1)
            ->delSuccessCallback = [](QFNetResult&) { CloseBoth(); };
        return;
    }
    QFNetwork::RequestPacket<QFReqEquipmentExtraction>(ids, QFReqEquipmentExtraction::Type::HERO_PUB_BATCH_EXTRACTION,
                                                       1)
        ->delSuccessCallback = [](const QFNetResult& result) {
        if (!result.isSucces) CloseBoth();
    };
}

}  // namespace gh
