/*
 * Offers two ways to give up one item, selling it for gold or extracting goods from it, and shows
 * the yield of both before the choice. A sale closes the menu through a callback, while an
 * extraction only sends its request from here.
 */
#include "features/equipment/screens/EquipmentTreatSellAndExtractionPopupState.h"

#include <vector>

#include "app/Game.h"
#include "features/equipment/GearSelling.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentExtraction.h"
#include "features/equipment/screens/PieceRows.h"
#include "features/items/ItemIcon.h"
#include "net/QFNetwork.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace giveup {

const PopupClass<EquipmentTreatSellAndExtractionPopupState> registered("Popup_EquipmentTreat_Long");

void CloseMenu() {
    using Menu = EquipmentTreatSellAndExtractionPopupState;
    // The sale can finish after the player has left the menu, and closing must then do nothing.
    if (Game::IsStackedSubGameState(Menu::kId)) Game::Popup<Menu>().Close();
}

}  // namespace giveup
}  // namespace

void EquipmentTreatSellAndExtractionPopupState::OnOpen(const std::shared_ptr<QFElementSO>& item,
                                                       const std::shared_ptr<QFElementSO>&) {
    Game::Push<EquipmentTreatSellAndExtractionPopupState>({.item = item});
}

void EquipmentTreatSellAndExtractionPopupState::Start() {
    Get<ItemIcon>("Popup867x378/EquipFrame").SetItem(given.item);
    PieceRows::ShowExtractionGoods(*this, "Popup867x378/ItemGet/Icon", {given.item});
    Get<CurrencyText>("Popup867x378/PowerUP/Text_ConsumeNumber")
        .SetGain(QFGoodsType::Type::GOLD, GearSelling::PriceOf({given.item}));
    BindClick("Popup867x378/Sell_Button", [this] { GearSelling::SellOne(given.item, giveup::CloseMenu); });
    BindClick("Popup867x378/Disassemble_Button", &EquipmentTreatSellAndExtractionPopupState::OnExtraction);
    // Gives null for an item that isn't equipment, and the extraction button then stays open.
    const auto* piece = dynamic_cast<const QFEquipmentInstance*>(given.item.get());
    // A piece with jewels still in it can't be extracted. Its button is closed with the reason,
    // while selling remains possible.
    if (piece && piece->isMountedJewel())
        CloseFor("Popup867x378/Disassemble_Button",
                 LocalizedText::Get("EquipmentTreatSellAndExtractionPopupState_WarningExtraction"));
}

// The result closes this menu.
void EquipmentTreatSellAndExtractionPopupState::OnExtraction() {
    // The request takes several ids, and this menu sends a list of one.
    QFNetwork::RequestPacket<QFReqEquipmentExtraction>(
        std::vector{given.item->id}, EquipmentExtractionPopupState::EXTRACTION_TYPE::HERO_PUB_NORMAL_EXTRACION, 0);
}

}  // namespace gh
