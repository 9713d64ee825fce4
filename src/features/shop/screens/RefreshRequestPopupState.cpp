/*
 * Registers the black market's refresh question and fills in its Purchase, leaving display and
 * buttons to PurchasePopup.
 */
#include "features/shop/screens/RefreshRequestPopupState.h"

#include <utility>

#include "app/Game.h"

namespace gh {
namespace {

const PopupClass<RefreshRequestPopupState> registered("Popup_RefreshRequest");

}  // namespace

void RefreshRequestPopupState::OpenPopup(int32_t cost, std::function<void()> refresh) {
    // With priceText left empty, the base shows the cost in crystals beside what the player owns;
    // limitedId stays 0.
    Game::Push<RefreshRequestPopupState>({
        .title = LocalizedText::Get("BlackMarketPopupState_Refresh"),
        .text = LocalizedText::Get("RefreshRequestPopupState_AskRefreshConfirm"),
        .buyLabel = LocalizedText::Get("Common_Confirm"),
        .currency = QFGoodsType::Type::CRYSTAL,
        .price = cost,
        .limit = SummonLimit::Action::BLACKMARKET_REFRESH,
        .buy = std::move(refresh),
    });
}

}  // namespace gh
