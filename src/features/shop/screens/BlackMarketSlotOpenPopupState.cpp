/*
 * Fills a purchase popup with the slot's texts and crystal price, and hands it OpenSlot as the
 * action to run. The crystals are compared with the price only in that action, so the popup also
 * opens for a player who has too few.
 */
#include "features/shop/screens/BlackMarketSlotOpenPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<BlackMarketSlotOpenPopupState> registered("BlackMarket/Popup_SlotOpen");

int32_t Price() {
    return Game::RSC().general->blackmarket_extra1_open_cost;
}

void OpenSlot() {
    // At a price of 300, a player with 300 crystals sends the request and one with 299 is offered
    // the shop.
    if (UserStat::MyStat().Crystal() < Price())
        GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    else
        QFNetwork::RequestPacket<QFReqMarketBlackMarketExtraSlotOpen>();
}

}  // namespace

void BlackMarketSlotOpenPopupState::OpenPopup() {
    Game::Push<BlackMarketSlotOpenPopupState>({
        .title = LocalizedText::Get("BlackMarketSlotOpenPopupState_Title"),
        .text = LocalizedText::Get("BlackMarketSlotOpenPopupState_AskPurchasingSlot"),
        .buyLabel = LocalizedText::Get("Common_Confirm"),
        .currency = QFGoodsType::Type::CRYSTAL,
        .price = Price(),
        .buy = OpenSlot,
    });
}

}  // namespace gh
