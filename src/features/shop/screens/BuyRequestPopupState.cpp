/*
 * Fills a purchase popup from a market item and passes the caller's action on to it.
 */
#include "features/shop/screens/BuyRequestPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/shop/MarketItem.h"

namespace gh {
namespace {

const PopupClass<BuyRequestPopupState> registered("Popup_BuyRequest");

}  // namespace

// The item is only read while the popup is filled, so buy must itself hold whatever it needs
// later.
void BuyRequestPopupState::OpenPopup(const MarketItem& item, std::function<void()> buy) {
    Game::Push<BuyRequestPopupState>({
        .title = LocalizedText::Get("ShopPopupState_BuyTitle"),
        .text = LocalizedText::Get("Common_AskPurchaseConfirm", item.Name()),
        .buyLabel = LocalizedText::Get("Common_DoingPurchase"),
        .currency = item.ASSET_TYPE,
        .price = item.PRICE,
        .buy = std::move(buy),
    });
}

}  // namespace gh
